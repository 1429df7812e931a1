import { useI18n } from '@/i18n/I18nProvider';
import { useAuth } from '@/session/AuthProvider';
import { LoadFailure } from '@/ui/states/LoadFailure';
import { LoadingBlocks } from '@/ui/states/LoadingBlocks';

import { coachFailureText } from '../../coachFailureText';
import { useWallet } from './useWallet';
import { WalletPage } from './WalletPage';

/** A coach's money: balances, activity, withdrawals and the accounts that they go to. */
export function CoachWalletScreen() {
  const { t } = useI18n();
  const view = useWallet(useAuth().user?.id ?? '');
  const { summary, run, failure } = view;
  if (summary) return <WalletPage summary={summary} view={view} />;
  if (run) return <LoadingBlocks heights={[220, 52, 220]} />;

  let description = failure && coachFailureText(t, failure.code);
  if (failure?.kind === 'offline') description = t('coachWallet.offlineError');
  if (failure?.kind === 'recovery') description = t('coachWallet.recoveryBody');
  return <LoadFailure description={description} onRetry={view.open} />;
}
