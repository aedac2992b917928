import { setTimeout as wait } from 'node:timers/promises';
import type { Engine } from './engine.ts';

/** How long a step may take, in ms: much longer than usual, for a busy machine. */
const PATIENCE = 40_000;
/** In ms: what slides in has moved by then, however fast the machine is. */
const STEP = 100;

/** Where an element can be pressed: its middle, once it is seen, rests and is not covered. Runs in the page. */
const PLACE = `
  const [selector, name] = arguments;
  const nameOf = (element) =>
    (element.getAttribute('aria-label') ?? element.labels?.[0]?.textContent ?? element.textContent).replace(/\\s+/g, ' ').trim();
  for (const element of document.querySelectorAll(selector)) {
    if (!nameOf(element).startsWith(name) || element.disabled || !element.checkVisibility()) continue;
    element.scrollIntoView({ block: 'nearest' });
    const { x, y, width, height } = element.getBoundingClientRect();
    const place = [Math.round(x + width / 2), Math.round(y + height / 2)];
    const top = document.elementFromPoint(...place);
    if (top && (element.contains(top) || top.contains(element) || element.labels?.[0]?.contains(top))) return place;
  }
`;

/** Somebody in front of an engine: presses and types, and waits for what they want to see. */
export class Visitor {
  private readonly engine: Engine;

  constructor(engine: Engine) {
    this.engine = engine;
  }

  /** Asks the page until the body of this function answers with something. One that is just leaving may give no answer. */
  async see<Answer>(what: string, body: string): Promise<Answer> {
    for (const latest = Date.now() + PATIENCE; Date.now() < latest; await wait(200)) {
      const answer = await this.engine.run(body).catch(() => undefined);
      if (answer) return answer as Answer;
    }
    const text = await this.engine.run('return location.pathname + " " + document.body.innerText.slice(0, 600)');
    throw new Error(`Waited in vain for ${what}. The page shows ${text}`);
  }

  /** The beginning of an element's name is enough. */
  async press(selector: string, name: string): Promise<void> {
    const find = `return (function () { ${PLACE} })(${JSON.stringify(selector)}, ${JSON.stringify(name)})`;
    let place = await this.see<number[]>(name, find);
    for (let before: number[] = []; String(before) !== String(place);) {
      await wait(STEP);
      [before, place] = [place, await this.see<number[]>(name, find)];
    }
    const [x, y] = place;
    const actions = [
      { type: 'pointerMove', x, y, duration: 0 },
      { type: 'pointerDown', button: 0 },
      { type: 'pause', duration: 40 },
      { type: 'pointerUp', button: 0 },
    ];
    await this.engine.perform([{ type: 'pointer', id: 'mouse', parameters: { pointerType: 'mouse' }, actions }]);
  }

  async type(text: string): Promise<void> {
    const actions = [...text].flatMap((value) => [
      { type: 'keyDown', value },
      { type: 'keyUp', value },
    ]);
    await this.engine.perform([{ type: 'key', id: 'keyboard', actions }]);
  }
}
