import { createHash } from 'node:crypto';

/** The same id each time for the same text, in the form of a random one. */
export function stableUuid(text: string): string {
  const digits = createHash('sha256').update(text).digest('hex');
  return digits.replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12}).*$/, '$1-$2-4$3-8$4-$5');
}
