import { records } from '../core/state';

/** The ids of the users who want news by e-mail. */
export const marketingConsents = records(() => new Set<string>());
