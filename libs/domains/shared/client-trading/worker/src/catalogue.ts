/** An instrument of the gateway's catalogue, still as text. */
export interface SentInstrument {
  readonly symbolName: unknown;
  readonly symbolId: unknown;
  readonly text: string;
}

/** Takes the gateway's catalogue apart. It has thousands of instruments, of which a page shows a dozen. */
export function splitCatalogue(answer: ArrayBuffer): SentInstrument[] {
  const { data } = JSON.parse(new TextDecoder().decode(answer)) as { data: { symbolInfo: Record<string, unknown> } };
  return Object.values(data.symbolInfo).map((instrument) => {
    const { symbolName, symbolId } = (instrument ?? {}) as Partial<SentInstrument>;
    return { symbolName, symbolId, text: JSON.stringify(instrument) };
  });
}
