import { records } from '../core/State';

interface RecoveryLink {
  accountId: string;
  sentAt: number;
}

interface PhoneChallenge {
  /** Missing if no account has that number. The responses must not reveal this. */
  accountId: string | undefined;
  phone: string;
  code: string;
  sentAt: number;
}

export interface RecoveryOperation {
  accountId: string;
  state: 'verified' | 'completed' | 'expired';
}

/** The open password recoveries, by their secret tokens. */
export const recoveries = records(() => ({
  links: new Map<string, RecoveryLink>(),
  challenges: new Map<string, PhoneChallenge>(),
  operations: new Map<string, RecoveryOperation>(),
}));
