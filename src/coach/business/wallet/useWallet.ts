import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useMemo } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useHeldState } from '@/runtime/heldState';
import { useToast } from '@/ui/overlays/ToastProvider';

import { Wallet } from './wallet';

/** Loads the wallet on each focus, and then looks after a withdrawal that went unanswered. */
export function useWallet(userId: string) {
  const recoveredText = useI18n().t('coachWallet.withdrawalRecovered');
  const { show } = useToast();
  const wallet = useMemo(() => new Wallet(userId), [userId]);
  const recover = useCallback(
    () => wallet.recoverPendingWithdrawal(() => show(recoveredText, 'success')),
    [wallet, show, recoveredText],
  );
  const open = useCallback(() => void wallet.load().then(recover), [wallet, recover]);
  useFocusEffect(open);

  return {
    ...useHeldState(wallet.state),
    wallet,
    ledger: useHeldState(wallet.ledger.state),
    withdrawals: useHeldState(wallet.withdrawals.state),
    open,
    recover: () => void recover(),
    refresh: () => void wallet.refresh(),
  };
}

export type WalletView = ReturnType<typeof useWallet>;
