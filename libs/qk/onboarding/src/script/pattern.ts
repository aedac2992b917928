import { canRunPatterns, runPattern } from './pattern-machine';

const MOST_CHOICES = 4;

/**
 * Whether a pattern takes no longer than the square of the text's length. A pattern that repeats groups, refers back to them or
 * leaves many choices open may have written one that never ends.
 */
export function isQuickPattern(pattern: string): boolean {
  const shape = pattern.replace(/\\\D/g, 'x').replace(/\[[^\]]*\]/g, 'x');
  if (/\\[1-9k]/.test(pattern) || /\)[*+{]/.test(shape)) return false;
  // Each look ahead from the beginning ends before the next part starts.
  const [lookAheads] = /^\^?(\(\?[=!][^()]*\))*/.exec(shape) ?? [''];
  const parts = [...lookAheads.split(')'), shape.slice(lookAheads.length)];
  const isAnchored = shape.startsWith('^') && !shape.includes('|');
  const choices = shape.match(/[^(]\?|\|/g) ?? [];
  const stretches = parts.map((part) => part.match(/[*+]|\{\d+,\d*\}/g)?.length ?? 0);
  return choices.length <= MOST_CHOICES && Math.max(...stretches) <= (isAnchored ? 2 : 1);
}

/**
 * Tests texts against a pattern of the gateway. One that cannot be read or takes too long refuses nothing, since the gateway
 * checks every answer again, and is reported once. Patterns that are not quick need the machine of the scripts.
 */
export function readPattern(pattern: unknown, report: (error: unknown) => void): (text: string) => boolean {
  const source = String(pattern);
  try {
    const expression = new RegExp(source);
    if (isQuickPattern(source)) return (text) => expression.test(text);
  } catch (error) {
    report(error);
    return () => true;
  }
  let hasFailed = false;
  return (text) => {
    if (hasFailed || !canRunPatterns()) return true;
    try {
      return runPattern(source, text);
    } catch (error) {
      hasFailed = true;
      report(error);
      return true;
    }
  };
}
