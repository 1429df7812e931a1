import { records } from '../core/State';

/** Open requests of people who are deleting their account. */
export const accountDeletions = records(() => ({
  /** The codes that were sent, by the id of the account that each can delete. */
  codes: new Map<string, { code: string; sentAt: number }>(),
  /** The account whose data can be exported with a token. A token works only once. */
  exports: new Map<string, string>(),
}));
