import { memo } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { textForCode } from '@/i18n/textForCode';
import type { IconName } from '@/ui/content/Icon';
import { toneColors } from '@/ui/theme';

import { moneyText, timeText } from '../businessTexts';
import type { MoneyUnit, WalletLedgerItem } from '../records/walletRecords';
import { MoneyRow, RowAmount } from './MoneyRow';

const ICONS = new Map<string, IconName>([
  ['order_income', 'arrow-down-outline'],
  ['commission_deduction', 'receipt-outline'],
  ['refund_deduction', 'return-up-back-outline'],
  ['refund_compensation', 'refresh-outline'],
  ['withdraw_apply', 'paper-plane-outline'],
  ['withdraw_success', 'checkmark-outline'],
  ['withdraw_reject', 'return-down-back-outline'],
  ['withdraw_fee', 'receipt-outline'],
  ['withdraw_return', 'return-down-back-outline'],
]);

const MINUS = '\u2212';

function signOf(amount: number): string {
  if (amount === 0) return '';
  return amount > 0 ? '+' : MINUS;
}

interface StandardLedgerRowProps {
  item: WalletLedgerItem;
  unit: MoneyUnit;
}

/** A ledger entry that does not belong to a withdrawal. */
export const StandardLedgerRow = memo(function StandardLedgerRow({
  item,
  unit,
}: StandardLedgerRowProps) {
  const { locale, t } = useI18n();
  const { type, amountMinor, createdAt, orderId } = item;
  const tone = amountMinor < 0 ? 'danger' : 'success';
  const amount = `${signOf(amountMinor)}${moneyText(Math.abs(amountMinor), unit, locale)}`;
  return (
    <MoneyRow
      captions={[timeText(createdAt, 'dateAndTime', locale), orderId && `#${orderId.slice(0, 8)}`]}
      icon={ICONS.get(type) ?? 'options-outline'}
      title={textForCode(t, 'coachWallet.ledger.', type, t('coachWallet.tabs.ledger'))}
      tone={tone}
      trailing={<RowAmount color={toneColors[tone].text} text={amount} />}
    />
  );
});
