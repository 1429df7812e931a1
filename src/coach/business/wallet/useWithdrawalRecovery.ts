/*
 * Connects the recovery of an unanswered withdrawal to the page: it runs as a page load or on
 * request, and its state is returned together with the actions on it.
 */
import { useCallback, useMemo } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { usePageLoad } from '@/navigation/usePageLoad';
import { useObservableState } from '@/runtime/ObservableState';
import { useToast } from '@/ui/overlays/ToastProvider';

import { WithdrawalRecovery } from '../withdrawal/WithdrawalRecovery';

/** Recovers a withdrawal without a response, unless the form is open, which handles it itself. */
export function useWithdrawalRecovery(userId: string, isFormOpen: boolean) {
  const recoveredText = useI18n().t('coachWallet.withdrawalRecovered');
  const { show } = useToast();
  // Kept for as long as the user stays the same, since it holds the observed state.
  const recovery = useMemo(() => new WithdrawalRecovery(userId), [userId]);
  const recover = useCallback(async () => {
    // Shows the toast only when the run reports a recovered withdrawal; other outcomes appear
    // through the state.
    if (!isFormOpen && (await recovery.run())) show(recoveredText, 'success');
  }, [isFormOpen, recovery, recoveredText, show]);
  usePageLoad('coach:withdrawal', recover);

  return {
    ...useObservableState(recovery.state),
    recover: () => void recover(),
    isBlocking: () => recovery.isBlocking(),
    dismiss: () => void recovery.dismiss(),
  };
}

export type RecoveryView = ReturnType<typeof useWithdrawalRecovery>;
