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
  /** True while a new password, a sign-out of other sessions or a status request is in progress. */
  readonly submitting: boolean;
  readonly submitError: RecoverySubmitError | undefined;
}

type PhoneCodeResult =
  | { outcome: 'ready' | 'invalid' | 'network_error' }
  | { outcome: 'cooldown'; retryAfter: number; remainingAttempts: number | undefined };

/** The app's only password recovery, from the link or code to the new password. */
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
   * True until the status of the stored operation has been read. Its other sessions may still have
   * to be signed out, so its token must not be lost.
   */
  #isUnread = true;
  #reading: Promise<void> | undefined;

  readonly view = (): RecoveryView => this.#view;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  };

  /**
   * Resumes the stored operation or follows the launch link, and then follows every later link. A
   * signed-in user is first asked whether to leave the current screen.
   */
  start(confirmLeaving: () => Promise<boolean>): () => void {
    const endLinks = subscribeUrls((url) => void this.#followLink(url, confirmLeaving));
    const unsubscribeForeground = mobileNetworkRuntime.subscribeForeground(
      'recovery:status',
      this.resume,
    );
    void this.#begin();
    return () => {
      endLinks();
      unsubscribeForeground();
    };
  }

  /** A link can arrive while a signed-in user fills in a form, which a recovery would close. */
  async #followLink(url: string, confirmLeaving: () => Promise<boolean>): Promise<void> {
    const isRecovery = parsePasswordRecoveryUrl(url).kind !== 'not_recovery';
    const mayClose = isRecovery && this.#view.state.kind === 'idle';
    const session = mayClose && (await readStoredSession().catch(() => null));
    if (!session || (await confirmLeaving())) await this.handleUrl(url);
  }

  /** Retries reading the status of the stored operation. */
  readonly resume = async (): Promise<void> => {
    if (this.#view.state.kind === 'unread') await this.#readStoredOperation();
  };

  /** Starts a recovery if the URL is a recovery link; resolves to whether it is one. */
  readonly handleUrl = async (url: string): Promise<boolean> => {
    const link = parsePasswordRecoveryUrl(url);
    if (link.kind === 'not_recovery') return false;
    void clearNavigationRestore();
    const { kind } = this.#view.state;
    await this.#readStoredOperation();
    // Other sessions must be signed out first: one of them may belong to a thief.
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
      // Android delivers a link before the app is in the foreground. The response to a request sent
      // now would be dropped at that change, although the link would be used up.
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
      const result = await exchangePhoneRecoveryCode(phone, code, this.#challengeToken);
      if (!('operationToken' in result)) {
        const { retryAfter, remainingAttempts } = result;
        return { outcome: 'cooldown', retryAfter, remainingAttempts };
      }
      this.#challengeToken = null;
      await this.#adopt(result.operationToken, result.state);
      return { outcome: 'ready' };
    } catch (error) {
      return { outcome: isNetworkError(error) ? 'network_error' : 'invalid' };
    }
  };

  readonly updatePassword = async (password: string, confirmation: string): Promise<void> => {
    if (this.#view.submitting || this.#view.state.kind !== 'ready') return;
    // Signing in trims passwords, so the new password has to be stored trimmed, too.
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
    // After a new sign-in, the other sessions could no longer be signed out.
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
      // After a network error, the same link can be tried again.
      if (state.kind !== 'error' || state.reason !== 'network') void rememberSpentLaunch();
    }
    if (isOpen()) this.#show({ state: { kind: 'idle', returnToLogin: false } });
  }

  /** Reads the status of the stored operation, if there is one and it has not been read yet. */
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
      // The password may have been changed although the request failed. Only the server knows.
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
    // The auth provider is not mounted during a recovery and cannot react to this sign-out.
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
