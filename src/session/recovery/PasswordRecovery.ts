import { isAuthSessionMissingError } from '@supabase/supabase-js';

import { clearNavigationRestore } from '@/navigation/restore/navigationRestore';
import { waitForActiveApp } from '@/platform/appState';
import { forgetInitialUrl, initialUrl, subscribeUrls } from '@/platform/links';
import { push } from '@/platform/notifications/push';
import { readStoredSession } from '@/runtime/backend/sessionRead';
import { getSupabase } from '@/runtime/backend/supabaseClient';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { ObservableState } from '@/runtime/ObservableState';

import { localSignOut } from '../auth/localSignOut';
import { type NewPasswordFault, validateNewPassword } from './newPassword';
import {
  exchangePasswordRecoveryLink,
  exchangePhoneRecoveryCode,
  executeRecoveryRevocation,
  getRecoveryStatus,
  RecoveryError,
  requestPasswordRecoveryPhone,
  updateRecoveryPassword,
} from './recoveryApi';
import { parsePasswordRecoveryUrl } from './recoveryLink';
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
  readonly view = new ObservableState<RecoveryView>({
    state: { kind: 'initializing' },
    submitting: false,
    submitError: undefined,
  });
  private operationToken: string | null = null;
  private challengeToken: string | null = null;
  private exchanging = false;
  /**
   * True until the status of the stored operation has been read. Its other sessions may still have
   * to be signed out, so its token must not be lost.
   */
  private isUnread = true;
  private reading: Promise<void> | undefined;

  /**
   * Resumes the stored operation or follows the launch link, and then follows every later link. A
   * signed-in user is first asked whether to leave the current screen.
   */
  start(confirmLeaving: () => Promise<boolean>): () => void {
    const endLinks = subscribeUrls((url) => void this.followLink(url, confirmLeaving));
    const unsubscribeForeground = mobileNetworkRuntime.subscribeForeground(
      'recovery:status',
      this.resume,
    );
    void this.begin();
    return () => {
      endLinks();
      unsubscribeForeground();
    };
  }

  /** A link can arrive while a signed-in user fills in a form, which a recovery would close. */
  private async followLink(url: string, confirmLeaving: () => Promise<boolean>): Promise<void> {
    const isRecovery = parsePasswordRecoveryUrl(url).kind !== 'not_recovery';
    const mayClose = isRecovery && this.view.read().state.kind === 'idle';
    // A session that cannot be read, such as an expired one offline, still has a user.
    const session = mayClose && (await readStoredSession().catch(() => 'unreadable'));
    if (!session || (await confirmLeaving())) await this.handleUrl(url);
  }

  /** Retries reading the status of the stored operation. */
  readonly resume = async (): Promise<void> => {
    if (this.view.read().state.kind === 'unread') await this.readStoredOperation();
  };

  /** Starts a recovery if the URL is a recovery link; resolves to whether it is one. */
  readonly handleUrl = async (url: string): Promise<boolean> => {
    const link = parsePasswordRecoveryUrl(url);
    if (link.kind === 'not_recovery') return false;
    void clearNavigationRestore();
    const { kind } = this.view.read().state;
    await this.readStoredOperation();
    // Other sessions must be signed out first: one of them may belong to a thief.
    if (this.view.read().state.kind === 'revocation_required') return true;
    if (link.kind === 'error') {
      this.view.change({ state: link });
      return true;
    }
    if (this.exchanging) return true;
    if (!['initializing', 'idle', 'unread', 'error'].includes(kind)) {
      this.view.change({ state: { kind: 'error', reason: 'invalid' } });
      return true;
    }
    this.exchanging = true;
    this.view.change({ state: { kind: 'exchanging' }, submitError: undefined });
    try {
      // Android delivers a link before the app is in the foreground. The response to a request sent
      // now would be dropped at that change, although the link would be used up.
      await waitForActiveApp();
      const { operationToken, state } = await exchangePasswordRecoveryLink(link.tokenHash);
      await this.adopt(operationToken, state);
    } catch (error) {
      const reason = isNetworkError(error) ? 'network' : 'invalid';
      this.view.change({ state: { kind: 'error', reason } });
    } finally {
      this.exchanging = false;
    }
    return true;
  };

  readonly requestPhoneCode = async (phone: string): Promise<'submitted' | 'network_error'> => {
    const request = await requestPasswordRecoveryPhone(phone);
    this.challengeToken = request.outcome === 'submitted' ? request.challengeToken : null;
    return request.outcome;
  };

  readonly verifyPhoneCode = async (phone: string, code: string): Promise<PhoneCodeResult> => {
    if (this.challengeToken === null) return { outcome: 'invalid' };
    try {
      const result = await exchangePhoneRecoveryCode(phone, code, this.challengeToken);
      if (!('operationToken' in result)) {
        const { retryAfter, remainingAttempts } = result;
        return { outcome: 'cooldown', retryAfter, remainingAttempts };
      }
      this.challengeToken = null;
      await this.adopt(result.operationToken, result.state);
      return { outcome: 'ready' };
    } catch (error) {
      return { outcome: isNetworkError(error) ? 'network_error' : 'invalid' };
    }
  };

  readonly updatePassword = async (password: string, confirmation: string): Promise<void> => {
    if (this.view.read().submitting || this.view.read().state.kind !== 'ready') return;
    // Signing in trims passwords, so the new password has to be stored trimmed, too.
    const newPassword = password.trim();
    const fault = validateNewPassword(newPassword, confirmation.trim());
    if (fault) {
      this.view.change({ submitError: fault });
      return;
    }
    this.view.change({ submitting: true, submitError: undefined });
    await this.submit(newPassword);
    this.view.change({ submitting: false });
  };

  readonly retrySessionRevocation = async (): Promise<void> => {
    const { submitting, state } = this.view.read();
    const token = this.operationToken;
    if (submitting || state.kind !== 'revocation_required' || token === null) return;
    this.view.change({ submitting: true });
    if (await executeRecoveryRevocation(token)) await this.follow({ state: 'completed' });
    this.view.change({ submitting: false });
  };

  readonly returnToLogin = (): void => {
    // After a new sign-in, the other sessions could no longer be signed out.
    if (this.view.read().state.kind === 'revocation_required') return;
    this.operationToken = null;
    this.challengeToken = null;
    if (!this.isUnread) void removeStoredOperation();
    forgetInitialUrl();
    this.view.change({ state: { kind: 'idle', returnToLogin: true }, submitError: undefined });
  };

  private async begin(): Promise<void> {
    const [url] = await Promise.all([initialUrl().catch(() => null), this.readStoredOperation()]);
    const isOpen = () => this.view.read().state.kind === 'initializing';
    if (isOpen() && url !== null) await this.handleUrl(url);
    if (isOpen()) this.view.change({ state: { kind: 'idle', returnToLogin: false } });
  }

  /** Reads the status of the stored operation, if there is one and it has not been read yet. */
  private readStoredOperation(): Promise<void> {
    if (!this.isUnread) return Promise.resolve();
    this.reading ??= this.readStatus().finally(() => {
      this.reading = undefined;
    });
    return this.reading;
  }

  private async readStatus(): Promise<void> {
    const token = await readStoredOperation();
    let state: PasswordRecoveryState | undefined;
    if (token !== null) {
      void clearNavigationRestore();
      this.view.change({ submitting: true });
      state = await getRecoveryStatus(token).then(
        (status) => recoveryStateFor(status.state),
        (error) => (isRefusal(error) ? { kind: 'error', reason: 'invalid' } : { kind: 'unread' }),
      );
      if (state.kind === 'success') {
        const { state: shown } = this.view.read();
        if (await hasEndedSession()) {
          // The app was closed before it could sign out.
          await this.signOut();
        } else {
          // Somebody has signed in since, with the new password.
          await removeStoredOperation();
          state = shown.kind === 'unread' ? { kind: 'idle', returnToLogin: false } : shown;
        }
      }
    }
    this.isUnread = state?.kind === 'unread';
    this.operationToken = this.isUnread ? null : token;
    this.view.change({ submitting: false, ...(state && { state }) });
  }

  private async adopt(operationToken: string, serverState: string): Promise<void> {
    this.operationToken = operationToken;
    this.isUnread = false;
    await storeOperation(operationToken);
    this.view.change({ state: recoveryStateFor(serverState) });
  }

  private async submit(password: string): Promise<void> {
    const token = this.operationToken;
    if (token === null) {
      this.view.change({ submitError: 'network' });
      return;
    }
    try {
      await this.follow(await updateRecoveryPassword(token, password));
    } catch (error) {
      // The password may have been changed although the request failed. Only the server knows.
      const status = await getRecoveryStatus(token).catch(() => null);
      this.isUnread = status === null;
      if (status) await this.follow(status);
      if (!status || status.state === 'verified') {
        const wasRejected =
          status && error instanceof RecoveryError && error.code === 'RECOVERY_PASSWORD_REJECTED';
        this.view.change({ submitError: wasRejected ? 'rejected' : 'network' });
      }
    }
  }

  /** With a new password, the user signs in again. The page that says so may lead there at once. */
  private async follow({ state }: { state: string }): Promise<void> {
    if (state === 'completed') await this.signOut();
    this.view.change({ state: recoveryStateFor(state) });
  }

  private async signOut(): Promise<void> {
    // The auth provider is not mounted during a recovery and cannot react to this sign-out.
    push.clearTray().catch(() => undefined);
    await localSignOut().catch(() => undefined);
    this.operationToken = null;
    await removeStoredOperation();
  }
}

/** Whether nobody is signed in any more, or the server refuses the stored session. */
async function hasEndedSession(): Promise<boolean> {
  const reading = getSupabase().auth.getUser();
  const { error } = await reading.catch(() => ({ error: null }));
  return isAuthSessionMissingError(error) || error?.status === 401 || error?.status === 403;
}

function isRefusal(error: unknown): boolean {
  return error instanceof RecoveryError && error.code === 'RECOVERY_LINK_INVALID';
}

function isNetworkError(error: unknown): boolean {
  return error instanceof RecoveryError && error.code === 'RECOVERY_NETWORK_ERROR';
}
