/** An instrument of the gateway's catalogue, still as text. */
export interface SentInstrument {
  readonly symbolName: unknown;
  readonly symbolId: unknown;
  readonly baseSymbolName: unknown;
  readonly text: string;
}

type Entry = [symbolName: unknown, symbolId: unknown, baseSymbolName: unknown, length: number];

/**
 * Takes the gateway's catalogue apart: it has thousands of instruments, of which a page shows a dozen. What comes out begins
 * with a line that names them and says how long each is, and goes from a worker to the page without being copied.
 */
export function splitCatalogue(answer: ArrayBuffer): ArrayBuffer {
  const { data } = JSON.parse(new TextDecoder().decode(answer)) as { data: { symbolInfo: Record<string, unknown> } };
  const encoder = new TextEncoder();
  const texts: Uint8Array[] = [];
  const entries = Object.values(data.symbolInfo).map((instrument): Entry => {
    const { symbolName, symbolId, baseSymbolName } = (instrument ?? {}) as Partial<SentInstrument>;
    const text = encoder.encode(JSON.stringify(instrument));
    texts.push(text);
    return [symbolName, symbolId, baseSymbolName, text.length];
  });
  const parts = [encoder.encode(`${JSON.stringify(entries)}\n`), ...texts];
  const whole = new Uint8Array(parts.reduce((length, part) => length + part.length, 0));
  let end = 0;
  for (const part of parts) {
    whole.set(part, end);
    end += part.length;
  }
  return whole.buffer;
}

/** The gateway sends an object, and what has been split begins with a list. */
export const isSplit = (catalogue: ArrayBuffer): boolean => new Uint8Array(catalogue, 0, 1)[0] === '['.charCodeAt(0);

/** The instruments of a catalogue that has been split. Each is decoded when its text is read. */
export function readSplit(catalogue: ArrayBuffer): SentInstrument[] {
  const bytes = new Uint8Array(catalogue);
  const decoder = new TextDecoder();
  let start = bytes.indexOf('\n'.charCodeAt(0)) + 1;
  const entries = JSON.parse(decoder.decode(bytes.subarray(0, start))) as Entry[];
  return entries.map(([symbolName, symbolId, baseSymbolName, length]) => {
    const own = bytes.subarray(start, (start += length));
    return {
      symbolName,
      symbolId,
      baseSymbolName,
      get text() {
        return decoder.decode(own);
      },
    };
  });
}
