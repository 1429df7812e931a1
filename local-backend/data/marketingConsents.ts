import { records } from '../core/State';

/** The ids of the users who agreed to marketing e-mails. */
export const marketingConsents = records(() => new Set<string>());
