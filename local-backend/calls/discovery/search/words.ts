const plain = (text: string) => text.normalize('NFKC').toLowerCase();

/** Whether every searched word, or the beginning of a word, occurs in the known text. */
export function containsWords(known: string, text = ''): boolean {
  const place = plain(known);
  return plain(text)
    .split(/\s+/)
    .every((word) => place.includes(word));
}
