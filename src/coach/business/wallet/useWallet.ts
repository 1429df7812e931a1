import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useMemo } from 'react';

import { usePageLoad } from '@/navigation/usePageLoad';
import { useRepeatedLoad } from '@/navigation/useRepeatedLoad';
import { networkFailure } from '@/runtime/network/networkFailure';
import { useObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { Wallet } from './Wallet';
import { isUnderWay } from './walletRules';

const REFRESH_INTERVAL_MS = 30_000;

/** Loads a coach's wallet, and keeps it up to date while its page is visible. */
export function useWallet(userId: string) {
  // eslint-disable-next-line react-hooks/exhaustive-deps -- another coach has another wallet.
  const wallet = useMemo(() => new Wallet(), [userId]);
  const summary = useObservableState(wallet.summary.state);
  const accounts = useObservableState(wallet.accounts.state);
  const ledger = useObservableState(wallet.ledger.state);
  const withdrawals = useObservableState(wallet.withdrawals.state);

  usePageLoad('coach:wallet', wallet.refresh, 'coachEarnings');
  useEffect(() => () => wallet.close(), [wallet]);
  useFocusEffect(useCallback(() => trackMobileEvent('coach_wallet_viewed'), []));

  useRepeatedLoad(withdrawals.items.some(isUnderWay), wallet.refresh, REFRESH_INTERVAL_MS);

  const errors = [ledger, withdrawals, accounts, summary].flatMap(({ error }) => error ?? []);
  return {
    wallet,
    summary: summary.data,
    accounts: accounts.data?.items,
    ledger,
    withdrawals,
    /** True while the wallet is loading and has no data yet. */
    opening: summary.loading && !summary.data,
    /** True while the user is waiting for any part. */
    loading:
      summary.loading ||
      accounts.loading ||
      [ledger, withdrawals].some(({ run }) => run === 'loading' || run === 'refreshing'),
    /**
     * The error of any part. Being offline takes priority, because it explains all other errors.
     */
    error: errors.find((error) => error === OFFLINE) ?? errors[0],
    refresh: () => void wallet.retry(),
  };
}

export const OFFLINE = networkFailure('offline').error;

export type WalletView = ReturnType<typeof useWallet>;
