import type { JsonRecord } from '../core/json';

/** A database table with its access rules. */
export interface Table<Row extends JsonRecord = JsonRecord> {
  rows(): Row[];
  mayRead(row: Row, accountId: string | undefined): boolean;
  /** The columns that everybody who can read a row may also change. The default is none. */
  writable?: readonly string[];
}
