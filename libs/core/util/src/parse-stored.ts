/** What a stored text says, for a schema to read: undefined where it is damaged. Nobody may be kept out by that, or lose their page. */
export function parseStored(text: string | null): unknown {
  try {
    return JSON.parse(text ?? 'null');
  } catch {
    return undefined;
  }
}
