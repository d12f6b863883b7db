/** What a stored text stands for: its JSON value, else the text itself. */
export function readStoredText(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
