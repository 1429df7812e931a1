/*
 * Lists the gross amount, the fee and the net amount in one currency. The net amount is shown as
 * given and not calculated, so the caller must pass three values that agree.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { ValueRow } from '@/ui/content/ValueRow';

import type { MoneyUnit } from '../records/walletRecords';
import { useMoneyText } from '../useMoneyText';

interface WithdrawalAmountsProps {
  grossMinor: number;
  feeMinor: number;
  netMinor: number;
  unit: MoneyUnit;
}

export function WithdrawalAmounts({
  grossMinor,
  feeMinor,
  netMinor,
  unit,
}: WithdrawalAmountsProps) {
  const { t } = useI18n();
  const money = useMoneyText(unit);
  return (
    <>
      <ValueRow label={t('coachWallet.withdrawAmount')} value={money(grossMinor)} />
      <ValueRow label={t('coachWallet.fee')} value={money(feeMinor)} />
      <ValueRow label={t('coachWallet.net')} value={money(netMinor)} />
    </>
  );
}
