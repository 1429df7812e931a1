/*
 * Decides what the wallet's main button says and does. An unresolved withdrawal comes first, then
 * a missing payout account, then the withdrawal form, and finally an explanation of why
 * withdrawing isn't possible.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { useDialog } from '@/ui/overlays/DialogProvider';

import type { WalletSummary } from '../records/walletRecords';
import type { RecoveryView } from './useWithdrawalRecovery';
import { needsAccountFirst, withdrawDescription } from './walletRules';

interface Openers {
  addAccount: () => void;
  withdraw: () => void;
}

/** The label, description and action of the wallet's main button. */
export function useWithdrawAction(summary: WalletSummary, recovery: RecoveryView, open: Openers) {
  const { locale, t } = useI18n();
  const dialog = useDialog();
  // Drives the label, the description and the press alike, so the button does what it says.
  const addsAccount = needsAccountFirst(summary);
  const description = addsAccount
    ? t('coachWallet.noAccountsBody')
    : withdrawDescription(summary, t, locale);

  async function beginWithdrawal(): Promise<void> {
    // Asked at the time of the press and before all else, so that a second withdrawal isn't begun
    // while the outcome of an earlier one is open.
    if (await recovery.isBlocking()) {
      const answer = await dialog.ask({
        title: t('coachWallet.recoveryTitle'),
        message: t('coachWallet.recoveryBody'),
        actions: [{ label: t('common.retry'), value: 'retry' }],
        cancelLabel: t('common.cancel'),
      });
      // Retrying only looks into the earlier withdrawal. The form doesn't open afterwards; the
      // user presses again.
      if (answer) recovery.recover();
    } else if (addsAccount) {
      open.addAccount();
    } else if (summary.withdrawEnabled) {
      trackMobileEvent('coach_withdraw_started');
      open.withdraw();
    } else {
      // Has no actions of its own, and repeats the description as the reason.
      await dialog.ask({ title: t('coachWallet.withdrawUnavailableTitle'), message: description });
    }
  }

  return {
    addsAccount,
    label: t(addsAccount ? 'coachWallet.addAccount' : 'coachWallet.withdraw'),
    description,
    onPress: () => void beginWithdrawal(),
  };
}

export type WithdrawAction = ReturnType<typeof useWithdrawAction>;
