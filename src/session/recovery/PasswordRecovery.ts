import { clearNavigationRestore } from '@/navigation/restore/navigationRestore';
import { untilAppIsInFront } from '@/platform/appState';
import { forgetInitialUrl, initialUrl, rememberSpentLaunch, subscribeUrls } from '@/platform/links';
import { push } from '@/platform/notifications/push';
import { readStoredSession } from '@/runtime/backend/sessionRead';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import { localSignOut } from '../auth/localSignOut';
import { type NewPasswordFault, validateNewPassword } from './newPassword';
import { parsePasswordRecoveryUrl } from './recoveryLink';
import {
  exchangePasswordRecoveryLink,
  exchangePhoneRecoveryCode,
  executeRecoveryRevocation,
  getRecoveryStatus,
  RecoveryError,
  requestPasswordRecoveryPhone,
  updateRecoveryPassword,
} from './recoveryService';
import { type PasswordRecoveryState, recoveryStateFor } from './recoveryState';
import { readStoredOperation, removeStoredOperation, storeOperation } from './storedOperation';

export type RecoverySubmitError = NewPasswordFault | 'network' | 'rejected';

export interface RecoveryView {
  readonly state: PasswordRecoveryState;
  /** A new password, the sign-out of the other sessions or the reading of a status is on its way. */
  readonly submitting: boolean;
  readonly submitError: RecoverySubmitError | undefined;
}

type PhoneCodeResult =
  | { outcome: 'ready' | 'invalid' | 'network_error' }
  | { outcome: 'cooldown'; retryAfter: number; remainingAttempts: number | undefined };

/** The one password recovery of the app: from a link or a code to a new password. */
export class PasswordRecovery {
  #view: RecoveryView = {
    state: { kind: 'initializing' },
    submitting: false,
    submitError: undefined,
  };
  readonly #listeners = new Set<() => void>();
  #operationToken: string | null = null;
  #challengeToken: string | null = null;
  #exchanging = false;
  /**
   * The status of the stored operation has never been read. Its other sessions may still have to be
   * ended, so its token must not be lost.
   */
  #isUnread = true;
  #reading: Promise<void> | undefined;

  readonly view = (): RecoveryView => this.#view;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  };

  /**
   * Resumes what the device remembers, or follows the launch link, and then every further link. A
   * signed-in user is asked first whether to leave what is open.
   */
  start(confirmLeaving: () => Promise<boolean>): () => void {
    const endLinks = subscribeUrls((url) => void this.#followLink(url, confirmLeaving));
    const endRounds = mobileNetworkRuntime.subscribeForeground('recovery:status', this.resume);
    void this.#begin();
    return () => {
      endLinks();
      endRounds();
    };
  }

  /** A link can come while a signed-in user is filling in a form, which a recovery would close. */
  async #followLink(url: string, confirmLeaving: () => Promise<boolean>): Promise<void> {
    const isRecovery = parsePasswordRecoveryUrl(url).kind !== 'not_recovery';
    const mayClose = isRecovery && this.#view.state.kind === 'idle';
    const session = mayClose && (await readStoredSession().catch(() => null));
    if (!session || (await confirmLeaving())) await this.handleUrl(url);
  }

  /** Asks again for the status that could not be read. */
  readonly resume = async (): Promise<void> => {
    if (this.#view.state.kind === 'unread') await this.#readStoredOperation();
  };

  /** Begins a recovery if the URL is a link for one; tells whether it is. */
  readonly handleUrl = async (url: string): Promise<boolean> => {
    const link = parsePasswordRecoveryUrl(url);
    if (link.kind === 'not_recovery') return false;
    void clearNavigationRestore();
    const { kind } = this.#view.state;
    await this.#readStoredOperation();
    // No link leads away from a thief who may still be signed in.
    if (this.#view.state.kind === 'revocation_required') return true;
    if (link.kind === 'error') {
      this.#show({ state: link });
      return true;
    }
    if (this.#exchanging) return true;
    if (!['initializing', 'idle', 'unread', 'error'].includes(kind)) {
      this.#show({ state: { kind: 'error', reason: 'invalid' } });
      return true;
    }
    this.#exchanging = true;
    this.#show({ state: { kind: 'exchanging' }, submitError: undefined });
    try {
      // Android hands a link over before the app is back in front. An answer that is dropped across
      // that change has used the link up all the same.
      await untilAppIsInFront();
      const { operationToken, state } = await exchangePasswordRecoveryLink(link.tokenHash);
      await this.#adopt(operationToken, state);
    } catch (error) {
      const reason = isNetworkError(error) ? 'network' : 'invalid';
      this.#show({ state: { kind: 'error', reason } });
    } finally {
      this.#exchanging = false;
    }
    return true;
  };

  readonly requestPhoneCode = async (phone: string): Promise<'submitted' | 'network_error'> => {
    const request = await requestPasswordRecoveryPhone(phone);
    this.#challengeToken = request.outcome === 'submitted' ? request.challengeToken : null;
    return request.outcome;
  };

  readonly verifyPhoneCode = async (phone: string, code: string): Promise<PhoneCodeResult> => {
    if (this.#challengeToken === null) return { outcome: 'invalid' };
    try {
      const answer = await exchangePhoneRecoveryCode(phone, code, this.#challengeToken);
      if (!('operationToken' in answer)) {
        const { retryAfter, remainingAttempts } = answer;
        return { outcome: 'cooldown', retryAfter, remainingAttempts };
      }
      this.#challengeToken = null;
      await this.#adopt(answer.operationToken, answer.state);
      return { outcome: 'ready' };
    } catch (error) {
      return { outcome: isNetworkError(error) ? 'network_error' : 'invalid' };
    }
  };

  readonly updatePassword = async (password: string, confirmation: string): Promise<void> => {
    if (this.#view.submitting || this.#view.state.kind !== 'ready') return;
    // Signing in sends passwords without the blanks around them: so they must be set without.
    const newPassword = password.trim();
    const fault = validateNewPassword(newPassword, confirmation.trim());
    if (fault) {
      this.#show({ submitError: fault });
      return;
    }
    this.#show({ submitting: true, submitError: undefined });
    await this.#submit(newPassword);
    this.#show({ submitting: false });
  };

  readonly retrySessionRevocation = async (): Promise<void> => {
    const { submitting, state } = this.#view;
    const token = this.#operationToken;
    if (submitting || state.kind !== 'revocation_required' || token === null) return;
    this.#show({ submitting: true });
    if (await executeRecoveryRevocation(token)) {
      await this.#signOut();
      this.#show({ state: { kind: 'success' } });
    }
    this.#show({ submitting: false });
  };

  readonly returnToLogin = (): void => {
    // Signing in before the other sessions are gone would leave them open for good.
    if (this.#view.state.kind === 'revocation_required') return;
    this.#operationToken = null;
    this.#challengeToken = null;
    if (!this.#isUnread) void removeStoredOperation();
    forgetInitialUrl();
    this.#show({ state: { kind: 'idle', returnToLogin: true }, submitError: undefined });
  };

  async #begin(): Promise<void> {
    const [url] = await Promise.all([initialUrl().catch(() => null), this.#readStoredOperation()]);
    const isOpen = () => this.#view.state.kind === 'initializing';
    if (isOpen() && url !== null && (await this.handleUrl(url))) {
      const { state } = this.#view;
      // A link that the server could not be asked about is worth another try.
      if (state.kind !== 'error' || state.reason !== 'network') void rememberSpentLaunch();
    }
    if (isOpen()) this.#show({ state: { kind: 'idle', returnToLogin: false } });
  }

  /** Takes up the stored operation, if there is one, unless that has been done. */
  #readStoredOperation(): Promise<void> {
    if (!this.#isUnread) return Promise.resolve();
    this.#reading ??= this.#readStatus().finally(() => {
      this.#reading = undefined;
    });
    return this.#reading;
  }

  async #readStatus(): Promise<void> {
    const token = await readStoredOperation();
    let state: PasswordRecoveryState | undefined;
    if (token !== null) {
      void clearNavigationRestore();
      this.#show({ submitting: true });
      state = await getRecoveryStatus(token).then(
        (status) => recoveryStateFor(status.state),
        (error) => (isRefusal(error) ? { kind: 'error', reason: 'invalid' } : { kind: 'unread' }),
      );
    }
    this.#isUnread = state?.kind === 'unread';
    this.#operationToken = this.#isUnread ? null : token;
    this.#show({ submitting: false, ...(state && { state }) });
  }

  async #adopt(operationToken: string, serverState: string): Promise<void> {
    this.#operationToken = operationToken;
    this.#isUnread = false;
    await storeOperation(operationToken);
    this.#show({ state: recoveryStateFor(serverState) });
  }

  async #submit(password: string): Promise<void> {
    const token = this.#operationToken;
    if (token === null) {
      this.#show({ submitError: 'network' });
      return;
    }
    try {
      await this.#follow(await updateRecoveryPassword(token, password));
    } catch (error) {
      // The password may have been changed all the same: only the server knows.
      const status = await getRecoveryStatus(token).catch(() => null);
      this.#isUnread = status === null;
      if (status) await this.#follow(status);
      if (!status || status.state === 'verified') {
        const wasRejected =
          status && error instanceof RecoveryError && error.code === 'RECOVERY_PASSWORD_REJECTED';
        this.#show({ submitError: wasRejected ? 'rejected' : 'network' });
      }
    }
  }

  async #follow({ state }: { state: string }): Promise<void> {
    this.#show({ state: recoveryStateFor(state) });
    if (state === 'completed') await this.#signOut();
  }

  async #signOut(): Promise<void> {
    // The auth context is away, and will not hear that somebody has left.
    push.clearTray().catch(() => undefined);
    await localSignOut().catch(() => undefined);
    this.#operationToken = null;
    await removeStoredOperation();
  }

  #show(change: Partial<RecoveryView>): void {
    this.#view = { ...this.#view, ...change };
    for (const listener of this.#listeners) listener();
  }
}

function isRefusal(error: unknown): boolean {
  return error instanceof RecoveryError && error.code === 'RECOVERY_LINK_INVALID';
}

function isNetworkError(error: unknown): boolean {
  return error instanceof RecoveryError && error.code === 'RECOVERY_NETWORK_ERROR';
}
