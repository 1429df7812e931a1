import type { JsonRecord } from '../core/json';

/** A table with the rules of who sees and changes which rows. */
export interface Table<Row extends JsonRecord = JsonRecord> {
  rows(): Row[];
  mayRead(row: Row, accountId: string | undefined): boolean;
  /** The columns that whoever reads a row may also write; none when left out. */
  writable?: readonly string[];
}
