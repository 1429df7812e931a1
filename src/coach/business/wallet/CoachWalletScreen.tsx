import { useI18n } from '@/i18n/I18nProvider';
import { useAuth } from '@/session/AuthProvider';
import { LoadFailure } from '@/ui/states/LoadFailure';
import { LoadingBlocks } from '@/ui/states/LoadingBlocks';

import { coachFailureText } from '../../coachFailureText';
import { OFFLINE, useWallet } from './useWallet';
import { WalletPage } from './WalletPage';

/** A coach's balances, activity, withdrawals and payout accounts. */
export function CoachWalletScreen() {
  const { t } = useI18n();
  const userId = useAuth().user?.id ?? '';
  const view = useWallet(userId);
  const { summary, opening, error, refresh } = view;
  if (summary) return <WalletPage summary={summary} userId={userId} view={view} />;
  if (opening || !error) return <LoadingBlocks heights={[220, 52, 220]} />;
  const isOffline = error === OFFLINE;
  return (
    <LoadFailure
      description={isOffline ? t('coachWallet.offlineError') : coachFailureText(t, error)}
      onRetry={refresh}
    />
  );
}
