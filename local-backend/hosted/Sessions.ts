import { randomUUID } from 'node:crypto';

import { records, type State } from '../core/State';
import { type Account, findAccount } from '../data/accounts';
import type { Signer } from './Signer';

const ACCESS_SECONDS = 3600;
/** An old refresh token still works for this long, in case its response was lost. */
const REUSE_MS = 10_000;

interface Session {
  readonly id: string;
  readonly accountId: string;
  /** The number of the valid refresh token; each refresh increases it. */
  turn: number;
  turnedAt: number;
  ended: boolean;
}

const sessions = records(() => new Map<string, Session>());

export interface Caller {
  account: Account;
  sessionId: string;
}

export type CallerFault = 'guest' | 'bad_jwt' | 'expired' | 'session_not_found' | 'user_not_found';

export interface Grant {
  account: Account;
  accessToken: string;
  refreshToken: string;
  expiresIn: number;
  /** In seconds, by the service's own clock. */
  expiresAt: number;
}

/**
 * The sessions of the sign-in service. The tokens contain everything that identifies their session,
 * so people stay signed in when the backend restarts.
 */
export class Sessions {
  /** How far the service's clock is ahead of this machine's. Tests move it to let tokens expire. */
  clockAheadMs = 0;

  constructor(
    private readonly state: State,
    private readonly signer: Signer,
  ) {}

  begin(account: Account): Grant {
    return this.grant(this.session(randomUUID(), account.id, 1), account);
  }

  /**
   * Replaces a refresh token with the next one. Using one that was replaced long ago ends the
   * session, because it may have been stolen.
   */
  refresh(refreshToken: string): Grant | 'not_found' | 'already_used' {
    const claims = this.signer.read(refreshToken);
    const account = findAccount(this.state, claims?.sub);
    const id = claims?.session_id;
    const turn = claims?.turn;
    if (!account || typeof id !== 'string' || typeof turn !== 'number') return 'not_found';
    const session = this.session(id, account.id, turn);
    if (session.ended) return 'not_found';
    if (turn === session.turn) {
      session.turn += 1;
      session.turnedAt = this.now();
    } else if (turn < session.turn - 1 && this.now() - session.turnedAt > REUSE_MS) {
      session.ended = true;
      return 'already_used';
    }
    return this.grant(session, account);
  }

  /** The account and session of an access token, or the reason why it is not valid. */
  caller(accessToken: string): Caller | Exclude<CallerFault, 'guest'> {
    const claims = this.signer.read(accessToken);
    const sessionId = claims?.session_id;
    const expiry = claims?.exp;
    if (typeof sessionId !== 'string' || typeof expiry !== 'number') return 'bad_jwt';
    if (expiry * 1000 <= this.now()) return 'expired';
    if (sessions(this.state).get(sessionId)?.ended) return 'session_not_found';
    const account = findAccount(this.state, claims?.sub);
    return account ? { account, sessionId } : 'user_not_found';
  }

  end({ account, sessionId }: Caller, scope: 'global' | 'local' | 'others'): void {
    if (scope !== 'others') this.session(sessionId, account.id, 0).ended = true;
    if (scope !== 'local') this.endAll(account, sessionId);
  }

  endAll({ id }: Account, exceptSessionId?: string): void {
    for (const session of sessions(this.state).values()) {
      if (session.accountId === id && session.id !== exceptSessionId) session.ended = true;
    }
  }

  private now(): number {
    return Date.now() + this.clockAheadMs;
  }

  /** The session with this id. One that began before a restart is recreated from its token. */
  private session(id: string, accountId: string, turn: number): Session {
    const known = sessions(this.state).get(id);
    if (known) return known;
    const session = { id, accountId, turn, turnedAt: this.now(), ended: false };
    sessions(this.state).set(id, session);
    return session;
  }

  private grant(session: Session, account: Account): Grant {
    const now = Math.floor(this.now() / 1000);
    const subject = { sub: account.id, session_id: session.id };
    return {
      account,
      accessToken: this.signer.sign({
        ...subject,
        iat: now,
        exp: now + ACCESS_SECONDS,
        aud: 'authenticated',
        role: 'authenticated',
        email: account.email,
        phone: account.phone,
        user_metadata: account.metadata,
      }),
      // The same until the next refresh, so that a repeated request gets an equal token.
      refreshToken: this.signer.sign({ ...subject, turn: session.turn }),
      expiresIn: ACCESS_SECONDS,
      expiresAt: now + ACCESS_SECONDS,
    };
  }
}
