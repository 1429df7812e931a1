/*
 * Draws one withdrawal request as a money row with its amount as title, captions for date, target,
 * fee and net, and a status pill. Pressing the row hands a detail derived from the record to
 * onOpen. For cash pickups in certain states, a more specific text replaces the general status.
 */
import { useWindowDimensions } from 'react-native';

import { dotted, NO_VALUE } from '@/domain/plainText';
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { useI18n } from '@/i18n/I18nProvider';
import { unbroken } from '@/i18n/unbroken';
import { AppText } from '@/ui/content/AppText';
import { StatusPill } from '@/ui/content/StatusPill';

import { timeText } from '../businessTexts';
import type { MoneyUnit, WithdrawalRecord } from '../records/walletRecords';
import { useMoneyText } from '../useMoneyText';
import { withdrawalAppearance, withdrawalStatusText } from '../withdrawal/withdrawalStatus';
import { MoneyRow } from './MoneyRow';
import {
  amountSentText,
  appointmentText,
  cashStatusOf,
  detailOfWithdrawal,
  netOf,
  type WithdrawalDetail,
} from './walletRules';

/**
 * Only these two cash states have a text of their own. The key type admits undefined, so a
 * withdrawal without a cash status can be looked up directly and finds nothing.
 */
const CASH_STATUS_TEXTS = new Map<string | undefined, MessageKey>([
  ['scheduled', 'coachWallet.cashPickupScheduled'],
  ['handed_over', 'coachWallet.cashAwaitingConfirmation'],
]);

interface WithdrawalRowProps {
  withdrawal: WithdrawalRecord;
  unit: MoneyUnit;
  onOpen: (detail: WithdrawalDetail) => void;
}

export function WithdrawalRow({ withdrawal, unit, onOpen }: WithdrawalRowProps) {
  const { locale, t } = useI18n();
  // Lets the pill grow with the user's text size. Its width limit is 58% at a scale of 1 and 87%
  // at 1.5, and is capped at 100% from about 1.73.
  const { fontScale } = useWindowDimensions();
  const money = useMoneyText(unit);
  const { status, amountMinor, feeMinor, createdAt, payoutMethod, payoutAccount } = withdrawal;
  const { icon, tone } = withdrawalAppearance(status);
  // Decides two things together: the pill's label, and whether the appointment is shown as a
  // caption. If undefined, the pill falls back to the withdrawal's own status.
  const cashText = CASH_STATUS_TEXTS.get(cashStatusOf(withdrawal));
  // Where the money goes. Cash needs no account, and a payout without a masked account number
  // shows the placeholder.
  const target =
    payoutMethod === 'cash_pickup'
      ? t('coachWallet.cashPickup')
      : (payoutAccount?.accountNumberMasked ?? NO_VALUE);
  return (
    <MoneyRow
      captions={[
        cashText && appointmentText(withdrawal, locale),
        dotted(timeText(createdAt, 'date', locale), target),
        dotted(
          `${t('coachWallet.fee')} ${money(feeMinor)}`,
          unbroken(`${t('coachWallet.net')} ${money(netOf(withdrawal))}`),
        ),
        amountSentText(withdrawal, unit.currency, t, locale),
      ]}
      icon={icon}
      onOpen={() => onOpen(detailOfWithdrawal(withdrawal))}
      title={money(amountMinor)}
      tone={tone}
      trailing={
        <StatusPill
          label={cashText ? t(cashText) : withdrawalStatusText(status, t)}
          style={{ maxWidth: `${Math.min(100, 58 * fontScale)}%` }}
          tone={tone}
        />
      }
    >
      {status === 'rejected' ? (
        <AppText color="danger" variant="caption">
          {withdrawal.rejectionNote ?? t('coachWallet.rejectedHelp')}
        </AppText>
      ) : null}
    </MoneyRow>
  );
}
