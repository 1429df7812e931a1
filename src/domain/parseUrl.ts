/** Reads an absolute address, or one that a base makes absolute; gives nothing for any other text. */
export function parseUrl(text: string, base?: string): URL | undefined {
  try {
    return new URL(text, base);
  } catch {
    return undefined;
  }
}
