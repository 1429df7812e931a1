import { stableUuid } from '../../../core/stableUuid';
import type { Place } from './ranking';

/**
 * Where a page of a search ended. The next one begins after that place, whoever came or went in the
 * meantime; with another search it is worth nothing.
 */
export function writeCursor(search: object, { rank, id }: Place): string {
  const content = JSON.stringify([stableUuid(JSON.stringify(search)), id, rank]);
  return Buffer.from(content).toString('base64');
}

/** The place that a cursor of that search names; nothing for any other text. */
export function readCursor(search: object, cursor: string): Place | undefined {
  try {
    const [key, id, rank]: unknown[] = JSON.parse(Buffer.from(cursor, 'base64').toString());
    const isOwn = key === stableUuid(JSON.stringify(search)) && Array.isArray(rank);
    return isOwn && typeof id === 'string' ? { id, rank: rank.map(Number) } : undefined;
  } catch {
    return undefined;
  }
}
