import { randomInt, randomUUID } from 'node:crypto';

import type { Outbox } from '../core/Outbox';
import { records, type State } from '../core/State';
import { type Account, findAccount } from '../data/accounts';
import { signInRefusal } from './signInResponses';

/**
 * The subject of the message for each type of code, by the sign-in service's names of the types.
 */
const SUBJECTS = {
  email: 'Confirm your e-mail address',
  sms: 'Your code for Tarnova',
  email_change: 'Confirm your new e-mail address',
  phone_change: 'Confirm your new phone number',
};
export type CodeType = keyof typeof SUBJECTS;

interface SentCode {
  code: string;
  /** Replaces the code in a link. */
  token: string;
  linkTo: LinkMaker | undefined;
  accountId: string;
  sentAt: number;
  attempts: number;
}

type LinkMaker = (token: string) => string;

const SEND_AGAIN_MS = 60_000;
const LIFETIME_MS = 10 * 60_000;
const MAX_ATTEMPTS = 5;

const sentCodes = records(() => new Map<string, SentCode>());

export const newCode = () => String(randomInt(1_000_000)).padStart(6, '0');

/** The one-time codes of the sign-in service. A new code to a contact replaces the one before. */
export class OneTimeCodes {
  constructor(
    private readonly state: State,
    private readonly outbox: Outbox,
  ) {}

  /**
   * Sends a code, and also a link if `linkTo` is given. A second one within a minute is refused.
   */
  send(type: CodeType, contact: string, accountId: string, linkTo?: LinkMaker): void {
    const key = `${type} ${contact}`;
    const isMail = contact.includes('@');
    const now = this.state.now();
    const wait = (sentCodes(this.state).get(key)?.sentAt ?? -SEND_AGAIN_MS) + SEND_AGAIN_MS - now;
    if (wait > 0) {
      throw signInRefusal(
        429,
        isMail ? 'over_email_send_rate_limit' : 'over_sms_send_rate_limit',
        `For security purposes, you can only request this after ${Math.ceil(wait / 1000)} seconds.`,
      );
    }
    const sent = { code: newCode(), token: randomUUID(), linkTo, accountId, sentAt: now };
    sentCodes(this.state).set(key, { ...sent, attempts: 0 });
    this.outbox.send({
      to: isMail ? contact : `+${contact}`,
      subject: SUBJECTS[type],
      code: sent.code,
      ...(linkTo && { link: linkTo(sent.token) }),
    });
  }

  /** Sends a new code if one is still open, and does not reveal whether there was any. */
  sendAgain(type: CodeType, contact: string): void {
    const sent = sentCodes(this.state).get(`${type} ${contact}`);
    if (sent) this.send(type, contact, sent.accountId, sent.linkTo);
  }

  /** Returns the account that the code was sent for. A code works only once. */
  redeem(type: CodeType, contact: string, code: string): Account | 'wrong' | 'too_often' {
    const key = `${type} ${contact}`;
    const sent = sentCodes(this.state).get(key);
    if (!sent) return 'wrong';
    sent.attempts += 1;
    if (sent.attempts > MAX_ATTEMPTS) return 'too_often';
    return (sent.code === code && this.settle(key, sent)) || 'wrong';
  }

  /** Like `redeem`, for the token of a link. */
  redeemLink(token: string): Account | undefined {
    const found = [...sentCodes(this.state)].find(([, sent]) => sent.token === token);
    return found && this.settle(...found);
  }

  private settle(key: string, { accountId, sentAt }: SentCode): Account | undefined {
    sentCodes(this.state).delete(key);
    if (this.state.now() - sentAt > LIFETIME_MS) return undefined;
    return findAccount(this.state, accountId);
  }
}
