/*
 * Turns the state of the withdrawal recovery into a notice above which nothing is decided: no
 * attempt shows nothing, a refused one can be closed, and an unresolved one can be retried.
 */
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { Notice } from '@/ui/states/Notice';

import type { MoneyUnit } from '../records/walletRecords';
import { useMoneyText } from '../useMoneyText';
import { refusalText } from '../withdrawal/refusalText';
import type { RecoveryView } from './useWithdrawalRecovery';

/** Informs about an earlier withdrawal that was refused, or whose outcome is still unknown. */
export function WithdrawalRecoveryNotice({
  recovery,
  unit,
}: {
  recovery: RecoveryView;
  unit: MoneyUnit;
}) {
  const { t } = useI18n();
  const money = useMoneyText(unit);
  const { attempt, checking, recover, dismiss } = recovery;
  if (!attempt) return null;
  // A refusal is a final answer, so it offers dismissal and names the amount. Without one the
  // outcome is still open, and the notice below offers only a retry, with a spinner while
  // checking.
  if (attempt.refusal) {
    return (
      <Notice
        action={{ label: t('common.close'), onPress: dismiss }}
        text={refusalText(attempt.refusal, t)}
        title={fill(t('coachWallet.recoveryRefused'), { amount: money(attempt.amountMinor) })}
        tone="danger"
      />
    );
  }
  return (
    <Notice
      action={{ label: t('common.retry'), loading: checking, onPress: recover }}
      text={t('coachWallet.recoveryBody')}
      title={t('coachWallet.recoveryTitle')}
      tone="warning"
    />
  );
}
