import { stableUuid } from '../../../core/stableUuid';
import type { Place } from './ranking';

/**
 * Encodes the last place of a page. The next page continues after it, even if coaches were added or
 * removed meanwhile. A cursor is valid only for the same search.
 */
export function writeCursor(search: object, { rank, id }: Place): string {
  const content = JSON.stringify([stableUuid(JSON.stringify(search)), id, rank]);
  return Buffer.from(content).toString('base64');
}

/** Decodes a cursor of the same search; `undefined` for any other text. */
export function readCursor(search: object, cursor: string): Place | undefined {
  try {
    const [key, id, rank]: unknown[] = JSON.parse(Buffer.from(cursor, 'base64').toString());
    const isOwn = key === stableUuid(JSON.stringify(search)) && Array.isArray(rank);
    return isOwn && typeof id === 'string' ? { id, rank: rank.map(Number) } : undefined;
  } catch {
    return undefined;
  }
}
