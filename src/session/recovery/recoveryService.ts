/*
 * Carries one password recovery through its calls to the server: it requests a link or a phone
 * code, exchanges either for an operation token, and uses that token to set the password, ask for
 * the status and revoke sessions. Every call goes through `post`, which reduces the reply to an
 * `Answer`. `operationIn` and `statusIn` turn that into a result or throw a `RecoveryError`, while
 * the request and revocation calls report failure by their return value.
 */
import { type Fields, fieldsOf } from '@/domain/fields';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { fetchWebApiResponse } from '@/runtime/network/webApiClient';

import { currentSession } from '../currentSession';

type RecoveryErrorCode =
  | 'RECOVERY_NETWORK_TIMEOUT'
  | 'RECOVERY_NETWORK_ERROR'
  | 'RECOVERY_LINK_INVALID'
  | 'RECOVERY_PASSWORD_REJECTED';

/** Thrown by the calls below that have no result for a failure. */
export class RecoveryError extends Error {
  constructor(readonly code: RecoveryErrorCode) {
    super(code);
  }
}

/** An operation as the server sees it; the recovery goes by its token from the exchange on. */
interface RecoveryStatus {
  state: string;
  receipt?: unknown;
}
type RecoveryOperation = RecoveryStatus & { operationToken: string };

interface RecoveryCooldown {
  state: 'cooldown';
  /** Seconds. */
  retryAfter: number;
  remainingAttempts: number | undefined;
}

type PhoneCodeRequest =
  { outcome: 'submitted'; challengeToken: string } | { outcome: 'network_error' };

interface Answer {
  ok: boolean;
  status: number;
  data: Fields;
}

/** Asks for a reset link. The answer never tells whether an account has that address. */
export async function requestPasswordRecoveryEmail(
  email: string,
): Promise<'submitted' | 'network_error'> {
  const answer = await post('email/request', { email: email.trim().toLowerCase() }).catch(
    () => null,
  );
  return answer?.ok ? 'submitted' : 'network_error';
}

export async function requestPasswordRecoveryPhone(phone: string): Promise<PhoneCodeRequest> {
  const answer = await post('phone/request', { phone }).catch(() => null);
  const challengeToken = answer?.data.challengeToken;
  // `phone/verify` needs the challenge token, so an accepted answer without one also counts as a
  // failure.
  return answer?.ok && typeof challengeToken === 'string'
    ? { outcome: 'submitted', challengeToken }
    : { outcome: 'network_error' };
}

export async function exchangePasswordRecoveryLink(tokenHash: string): Promise<RecoveryOperation> {
  return operationIn(await post('validate', { kind: 'email_token_hash', tokenHash }));
}

export async function exchangePhoneRecoveryCode(
  phone: string,
  code: string,
  challengeToken: string,
): Promise<RecoveryOperation | RecoveryCooldown> {
  // A timeout also becomes RECOVERY_NETWORK_ERROR here, whereas the exchange of a link lets
  // RECOVERY_NETWORK_TIMEOUT through.
  const answer = await post('phone/verify', { phone, code, challengeToken }).catch(() => {
    throw new RecoveryError('RECOVERY_NETWORK_ERROR');
  });
  const { state, retryAfter, remainingAttempts } = answer.data;
  // A cooldown is a result, not an error. It must be picked out before `operationIn`, which throws
  // when there is no operation token.
  if (!answer.ok || state !== 'cooldown') return operationIn(answer);
  // The wait is at least one second: '30' gives 30, while a missing or unreadable value gives NaN,
  // then 0, then 1.
  return {
    state,
    retryAfter: Math.max(1, Number(retryAfter) || 0),
    remainingAttempts: typeof remainingAttempts === 'number' ? remainingAttempts : undefined,
  };
}

export async function updateRecoveryPassword(
  operationToken: string,
  password: string,
): Promise<RecoveryStatus> {
  const answer = await post('password', { operationToken, password });
  // Both statuses are handled before `statusIn`, which would report a refused answer with either
  // of them as RECOVERY_LINK_INVALID.
  if (answer.status === 409) return { state: 'provider_update_in_progress' };
  if (answer.status === 422) throw new RecoveryError('RECOVERY_PASSWORD_REJECTED');
  return statusIn(answer);
}

export async function getRecoveryStatus(operationToken: string): Promise<RecoveryStatus> {
  return statusIn(await post('status', { operationToken }));
}

/** Signs the account out everywhere; tells whether that is done. */
export async function executeRecoveryRevocation(operationToken: string): Promise<boolean> {
  const answer = await post('revoke', { operationToken }).catch(() => null);
  return answer !== null && answer.ok && answer.data.state === 'completed';
}

function refused(status: number): RecoveryError {
  // The status alone decides, so a 200 whose fields are unusable also ends as
  // RECOVERY_LINK_INVALID.
  return new RecoveryError(status >= 500 ? 'RECOVERY_NETWORK_ERROR' : 'RECOVERY_LINK_INVALID');
}

function statusIn({ ok, status, data: { state, receipt } }: Answer): RecoveryStatus {
  if (!ok || typeof state !== 'string') throw refused(status);
  return { state, receipt };
}

function operationIn(answer: Answer): RecoveryOperation {
  const { operationToken } = answer.data;
  if (typeof operationToken !== 'string') throw refused(answer.status);
  return { ...statusIn(answer), operationToken };
}

async function post(call: string, body: Fields): Promise<Answer> {
  const answer = await fetchWebApiResponse(
    `/api/mobile/auth/recovery/${call}`,
    {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    },
    {},
    await ownerSession(),
  );
  if (!answer.response) {
    const timedOut = answer.failure === 'timeout';
    throw new RecoveryError(timedOut ? 'RECOVERY_NETWORK_TIMEOUT' : 'RECOVERY_NETWORK_ERROR');
  }
  // A body that cannot be read becomes null instead of failing the call, which leaves it to the
  // HTTP status to choose the error.
  const envelope = fieldsOf(await answer.readJson().catch(() => null));
  // Asked only after the body has been read, so that a change during that wait is noticed too.
  if (!answer.isCurrent()) throw new RecoveryError('RECOVERY_NETWORK_ERROR');
  // Both the HTTP status and the envelope must report success; a 200 with `ok: false` is a
  // refusal.
  return {
    ok: answer.ok && envelope.ok === true,
    status: answer.response.status,
    data: fieldsOf(envelope.data),
  };
}

/**
 * The current session, made known to the network runtime. The auth context does that otherwise, but
 * it is away during a recovery.
 */
async function ownerSession() {
  const session = await currentSession();
  // `post` awaits this function before it sends anything, so the runtime knows the session by the
  // time of the request.
  mobileNetworkRuntime.advanceAuthSession(session);
  return session;
}
