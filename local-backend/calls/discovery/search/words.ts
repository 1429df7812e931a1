const plain = (text: string) => text.normalize('NFKC').toLowerCase();

/** Whether every word of a text, be it only begun, stands among the known ones. */
export function containsWords(known: string, text = ''): boolean {
  const place = plain(known);
  return plain(text)
    .split(/\s+/)
    .every((word) => place.includes(word));
}
