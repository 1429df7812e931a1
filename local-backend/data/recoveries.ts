import { records } from '../core/state';

interface RecoveryLink {
  accountId: string;
  sentAt: number;
}

interface PhoneChallenge {
  /** None when no account has that number: the answers must not tell. */
  accountId: string | undefined;
  phone: string;
  code: string;
  sentAt: number;
}

export interface RecoveryOperation {
  accountId: string;
  state: 'verified' | 'completed' | 'expired';
}

/** The recoveries under way, by the secret token that stands for each. */
export const recoveries = records(() => ({
  links: new Map<string, RecoveryLink>(),
  challenges: new Map<string, PhoneChallenge>(),
  operations: new Map<string, RecoveryOperation>(),
}));
