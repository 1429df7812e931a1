/*
 * Calls the server's recovery endpoints and turns their loosely typed replies into checked
 * results. Requests go through `post`, which attaches the current session. `dataOf` then turns a
 * failed response into a RecoveryError, and `statusIn` and `operationIn` check the fields that
 * callers rely on. Exchanging a link or a phone code yields the operation token that the password,
 * status and revocation calls need.
 */
import { type Fields, fieldsOf } from '@/domain/fields';
import { currentSession } from '@/runtime/backend/currentSession';
import { type ApiResult, callApi, mapData, unwrap } from '@/runtime/network/apiClient';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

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

/** Requests a reset link. The response does not reveal whether an account has that address. */
export async function requestPasswordRecoveryEmail(
  email: string,
): Promise<'submitted' | 'network_error'> {
  const response = await post('email/request', { email: email.trim().toLowerCase() });
  return response.ok ? 'submitted' : 'network_error';
}

export async function requestPasswordRecoveryPhone(phone: string): Promise<PhoneCodeRequest> {
  const response = await post('phone/request', { phone });
  // A failed request and a reply without a token both end as 'network_error', since the code could
  // not be verified without the token.
  const { challengeToken } = response.ok ? response.data : {};
  return typeof challengeToken === 'string'
    ? { outcome: 'submitted', challengeToken }
    : { outcome: 'network_error' };
}

export async function exchangePasswordRecoveryLink(tokenHash: string): Promise<RecoveryOperation> {
  return operationIn(dataOf(await post('validate', { kind: 'email_token_hash', tokenHash })));
}

export async function exchangePhoneRecoveryCode(
  phone: string,
  code: string,
  challengeToken: string,
): Promise<RecoveryOperation | RecoveryCooldown> {
  const response = await post('phone/verify', { phone, code, challengeToken });
  // Checked before `dataOf`, which could report a timeout under its own code. verifyPhoneCode
  // would then call the code invalid instead of reporting a network error.
  if (!response.ok && response.status === 0) throw new RecoveryError('RECOVERY_NETWORK_ERROR');
  const data = dataOf(response);
  const { state, retryAfter, remainingAttempts } = data;
  if (state !== 'cooldown') return operationIn(data);
  // The wait is at least one second: 30 stays 30, while 0, a negative number or a missing value
  // becomes 1.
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
  if (!response.ok && response.status === 409) {
    // An earlier attempt may have changed the password although its response was lost.
    const status = await getRecoveryStatus(operationToken).catch(() => undefined);
    // 'verified' does not show that the password was changed, so the update counts as still in
    // progress, as it does if the status cannot be read. A state such as 'completed' is passed on,
    // and the recovery continues from there.
    const isKnown = status && status.state !== 'verified';
    return isKnown ? status : { state: 'provider_update_in_progress' };
  }
  // Must come before `dataOf`, which would turn a 422 into an invalid link, and the form could not
  // say that the password was rejected.
  if (!response.ok && response.status === 422) {
    throw new RecoveryError('RECOVERY_PASSWORD_REJECTED');
  }
  return statusIn(dataOf(response));
}

export async function getRecoveryStatus(operationToken: string): Promise<RecoveryStatus> {
  return statusIn(dataOf(await post('status', { operationToken })));
}

/** Signs the account out everywhere; resolves to whether that succeeded. */
export async function executeRecoveryRevocation(operationToken: string): Promise<boolean> {
  // A failed request resolves to false instead of throwing, so the caller stays in its state and
  // can try again.
  const response = await post('revoke', { operationToken });
  return response.ok && response.data.state === 'completed';
}

function dataOf(response: ApiResult<Fields>): Fields {
  if (response.ok) return response.data;
  const { status, failure } = response;
  if (failure === 'timeout') throw new RecoveryError('RECOVERY_NETWORK_TIMEOUT');
  // A 404 means that the server refuses the token, which ends the recovery. A 503 or a status of 0
  // says nothing about the token, so a stored operation stays unread and can be read again.
  const isRefusal = status > 0 && status < 500;
  throw new RecoveryError(isRefusal ? 'RECOVERY_LINK_INVALID' : 'RECOVERY_NETWORK_ERROR');
}

function statusIn({ state, receipt }: Fields): RecoveryStatus {
  if (typeof state !== 'string') throw new RecoveryError('RECOVERY_LINK_INVALID');
  return { state, receipt };
}

function operationIn(data: Fields): RecoveryOperation {
  const { operationToken } = data;
  if (typeof operationToken !== 'string') throw new RecoveryError('RECOVERY_LINK_INVALID');
  return { ...statusIn(data), operationToken };
}

async function post(call: string, body: Fields): Promise<ApiResult<Fields>> {
  const path = `/api/mobile/auth/recovery/${call}`;
  const session = await ownerSession();
  return mapData(unwrap(await callApi(path, { method: 'POST', body, session })), fieldsOf);
}

/**
 * Returns the current session and reports it to the network runtime. Usually the auth provider does
 * that, but it is not mounted during a recovery.
 */
async function ownerSession() {
  // Reported before the request is sent, because `post` awaits this function first.
  const session = await currentSession();
  mobileNetworkRuntime.advanceAuthSession(session);
  return session;
}
