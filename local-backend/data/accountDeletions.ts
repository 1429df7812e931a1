import { records } from '../core/state';

/** What people have asked for on their way to deleting their account. */
export const accountDeletions = records(() => ({
  /** The codes that were sent, by the account that each may delete. */
  codes: new Map<string, { code: string; sentAt: number }>(),
  /** Whose data each link token fetches, once. */
  exports: new Map<string, string>(),
}));
