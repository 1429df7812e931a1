import {
  deleteAccountDataExportsForUser,
  downloadAccountDataExport,
  getRetainedAccountDataExport,
  reconcileCurrentAccountDataExports,
  shareRetainedAccountDataExport,
} from '@/accountApi/accountDataExport';
import type { AccountDeletionContact } from '@/accountApi/contacts';
import {
  type AccountDeletionEligibility,
  confirmAccountDeletion,
  fetchAccountDeletionEligibility,
  requestAccountDeletionOtp,
} from '@/accountApi/deletionApi';
import { ObservableState } from '@/runtime/ObservableState';
import { RecordLoader } from '@/runtime/RecordLoader';
import { forgetUser } from '@/runtime/storage/forgetUser';

import { CODE_LENGTH, codeOf } from '../common/oneTimeCode';
import { type ExportOutcome, exportOutcomeOf } from './exportOutcome';

/** The key of a text in the screen's copy. */
export type DeletionError =
  'loadError' | 'exportError' | 'rateLimited' | 'sendError' | 'otpError' | 'genericError';

export interface DeletionState extends Omit<ExportOutcome, 'error'> {
  step: 'review' | 'verify';
  /** The server refused the deletion, because of a blocker that appeared after the check. */
  wasBlocked?: boolean | undefined;
  reasonCode: string | null;
  otp: string;
  sendingCode: boolean;
  exporting: boolean;
  /** Stays true after the deletion, until signing out removes the screen. */
  deleting: boolean;
  /** The error of the last action; cleared when another one starts. */
  error?: DeletionError | undefined;
}

/**
 * The steps of deleting an account: checking for blockers, exporting data, and confirming with a
 * code.
 */
export class AccountDeletion {
  readonly eligibility = new RecordLoader<AccountDeletionEligibility>();
  readonly state = new ObservableState<DeletionState>({
    step: 'review',
    reasonCode: null,
    otp: '',
    sendingCode: false,
    exporting: false,
    exportState: 'idle',
    exportNotice: undefined,
    deleting: false,
  });

  readonly refreshEligibility = () => this.eligibility.refresh(fetchAccountDeletionEligibility);

  readonly checkAgain = (): void => {
    this.state.change({ error: undefined });
    void this.eligibility.retry(fetchAccountDeletionEligibility);
  };

  async findRetainedExport(): Promise<void> {
    if (await getRetainedAccountDataExport()) {
      this.state.change({ exportState: 'ready', exportNotice: 'exportReady' });
    }
  }

  readonly exportData = async (): Promise<void> => {
    const { exporting, exportState } = this.state.read();
    if (exporting) return;
    this.state.change({ exporting: true, error: undefined, exportNotice: undefined });
    const offer =
      exportState === 'ready' ? shareRetainedAccountDataExport : downloadAccountDataExport;
    this.state.change({ exporting: false, ...exportOutcomeOf(await offer()) });
  };

  readonly toggleReason = (code: string): void =>
    this.state.change({ reasonCode: code === this.state.read().reasonCode ? null : code });

  readonly setOtp = (text: string): void => this.state.change({ otp: codeOf(text) });

  async sendCode(contact: AccountDeletionContact): Promise<void> {
    if (this.state.read().sendingCode) return;
    this.state.change({ sendingCode: true, error: undefined });
    const outcome = await requestAccountDeletionOtp(contact);
    this.state.change({
      sendingCode: false,
      ...(outcome === 'sent'
        ? { step: 'verify', otp: '' }
        : { error: outcome === 'too_often' ? 'rateLimited' : 'sendError' }),
    });
  }

  /** Resolves to whether the account has been deleted. The caller must then sign out. */
  async performDelete(userId: string, contact: AccountDeletionContact): Promise<boolean> {
    const { deleting, otp, reasonCode } = this.state.read();
    if (deleting || otp.length !== CODE_LENGTH) return false;
    this.state.change({ deleting: true, error: undefined });
    const response = await confirmAccountDeletion({ ...contact, otp, reasonCode });
    if (response.ok && response.data) {
      await deleteAccountDataExportsForUser(userId);
      await forgetUser(userId);
      return true;
    }

    await reconcileCurrentAccountDataExports();
    const refusal = response.ok ? undefined : response.error;
    this.state.change({
      deleting: false,
      error: refusal === 'INVALID_OTP' ? 'otpError' : 'genericError',
    });
    if (refusal === 'ACCOUNT_DELETION_BLOCKED') {
      this.state.change({ step: 'review', wasBlocked: true });
      this.checkAgain();
    }
    return false;
  }
}
