import { type Fields, fieldsOf } from '@/domain/fields';
import { currentSession } from '@/runtime/backend/currentSession';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { fetchWebApiResponse } from '@/runtime/network/webApiClient';

type RecoveryErrorCode =
  | 'RECOVERY_NETWORK_TIMEOUT'
  | 'RECOVERY_NETWORK_ERROR'
  | 'RECOVERY_LINK_INVALID'
  | 'RECOVERY_PASSWORD_REJECTED';

/** Thrown by the functions below whose result type has no failure. */
export class RecoveryError extends Error {
  constructor(readonly code: RecoveryErrorCode) {
    super(code);
  }
}

/** The server's state of a recovery operation, which is identified by its token. */
interface RecoveryStatus {
  state: string;
  receipt?: unknown;
}
type RecoveryOperation = RecoveryStatus & { operationToken: string };

interface RecoveryCooldown {
  state: 'cooldown';
  /** In seconds. */
  retryAfter: number;
  remainingAttempts: number | undefined;
}

type PhoneCodeRequest =
  { outcome: 'submitted'; challengeToken: string } | { outcome: 'network_error' };

interface RecoveryResponse {
  ok: boolean;
  status: number;
  data: Fields;
}

/** Requests a reset link. The response does not reveal whether an account has that address. */
export async function requestPasswordRecoveryEmail(
  email: string,
): Promise<'submitted' | 'network_error'> {
  const response = await post('email/request', { email: email.trim().toLowerCase() }).catch(
    () => null,
  );
  return response?.ok ? 'submitted' : 'network_error';
}

export async function requestPasswordRecoveryPhone(phone: string): Promise<PhoneCodeRequest> {
  const response = await post('phone/request', { phone }).catch(() => null);
  const challengeToken = response?.data.challengeToken;
  return response?.ok && typeof challengeToken === 'string'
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
  const response = await post('phone/verify', { phone, code, challengeToken }).catch(() => {
    throw new RecoveryError('RECOVERY_NETWORK_ERROR');
  });
  const { state, retryAfter, remainingAttempts } = response.data;
  if (!response.ok || state !== 'cooldown') return operationIn(response);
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
  const response = await post('password', { operationToken, password });
  if (response.status === 409) {
    // An earlier attempt may have changed the password although its response was lost.
    const status = await getRecoveryStatus(operationToken).catch(() => undefined);
    const isKnown = status && status.state !== 'verified';
    return isKnown ? status : { state: 'provider_update_in_progress' };
  }
  if (response.status === 422) throw new RecoveryError('RECOVERY_PASSWORD_REJECTED');
  return statusIn(response);
}

export async function getRecoveryStatus(operationToken: string): Promise<RecoveryStatus> {
  return statusIn(await post('status', { operationToken }));
}

/** Signs the account out everywhere; resolves to whether that succeeded. */
export async function executeRecoveryRevocation(operationToken: string): Promise<boolean> {
  const response = await post('revoke', { operationToken }).catch(() => null);
  return response !== null && response.ok && response.data.state === 'completed';
}

function refused(status: number): RecoveryError {
  return new RecoveryError(status >= 500 ? 'RECOVERY_NETWORK_ERROR' : 'RECOVERY_LINK_INVALID');
}

function statusIn({ ok, status, data: { state, receipt } }: RecoveryResponse): RecoveryStatus {
  if (!ok || typeof state !== 'string') throw refused(status);
  return { state, receipt };
}

function operationIn(response: RecoveryResponse): RecoveryOperation {
  const { operationToken } = response.data;
  if (typeof operationToken !== 'string') throw refused(response.status);
  return { ...statusIn(response), operationToken };
}

async function post(call: string, body: Fields): Promise<RecoveryResponse> {
  const response = await fetchWebApiResponse(
    `/api/mobile/auth/recovery/${call}`,
    {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    },
    {},
    await ownerSession(),
  );
  if (!response.response) {
    const timedOut = response.failure === 'timeout';
    throw new RecoveryError(timedOut ? 'RECOVERY_NETWORK_TIMEOUT' : 'RECOVERY_NETWORK_ERROR');
  }
  const envelope = fieldsOf(await response.readJson().catch(() => null));
  if (!response.isCurrent()) throw new RecoveryError('RECOVERY_NETWORK_ERROR');
  return {
    ok: response.ok && envelope.ok === true,
    status: response.response.status,
    data: fieldsOf(envelope.data),
  };
}

/**
 * Returns the current session and reports it to the network runtime. Usually the auth provider does
 * that, but it is not mounted during a recovery.
 */
async function ownerSession() {
  const session = await currentSession();
  mobileNetworkRuntime.advanceAuthSession(session);
  return session;
}
