/** An unreadable text is an empty record. */
export function safeJsonParse(text?: string | null): unknown {
  try {
    return JSON.parse(text || '{}');
  } catch {
    return {};
  }
}
