import { View } from 'react-native';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

import { timeText } from '../businessTexts';
import type { MoneyUnit } from '../records/walletRecords';
import { useMoneyText } from '../useMoneyText';
import type { FoldedWithdrawal } from './ledgerRows';
import { MoneyRow, RowAmount } from './MoneyRow';
import { detailOfFolded, type WithdrawalDetail } from './walletRules';

const RETURNED = {
  icon: 'return-down-back-outline',
  tone: 'success',
  title: 'coachWallet.ledgerWithdrawalReturned',
  hint: 'coachWallet.ledgerWithdrawalReturnedHint',
  caption: 'coachWallet.ledgerReturned',
} as const;

const APPEARANCES = {
  paid: {
    icon: 'checkmark-circle-outline',
    tone: 'success',
    title: 'coachWallet.ledgerWithdrawalPaid',
    hint: 'coachWallet.ledgerWithdrawalBreakdown',
    caption: 'coachWallet.ledgerWalletDebit',
  },
  rejected: RETURNED,
  returned: RETURNED,
  processing: {
    icon: 'time-outline',
    tone: 'warning',
    title: 'coachWallet.ledgerWithdrawalProcessing',
    hint: 'coachWallet.ledgerWithdrawalFrozenHint',
    caption: 'coachWallet.ledgerRequested',
  },
} as const;

interface FoldedWithdrawalRowProps {
  row: FoldedWithdrawal;
  unit: MoneyUnit;
  onOpen: (detail: WithdrawalDetail) => void;
}

/** One row for all ledger entries of a withdrawal. */
export function FoldedWithdrawalRow({ row, unit, onOpen }: FoldedWithdrawalRowProps) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const money = useMoneyText(unit);
  const { icon, tone, title, hint, caption } = APPEARANCES[row.status];
  return (
    <MoneyRow
      captions={[fill(t(hint), { fee: money(row.feeMinor), net: money(row.netMinor) })]}
      icon={icon}
      onOpen={() => onOpen(detailOfFolded(row))}
      subtitle={timeText(row.createdAt, 'dateAndTime', locale)}
      title={t(title)}
      tone={tone}
      trailing={
        <View style={styles.amount}>
          <AppText color="textSecondary" variant="caption">
            {t(caption)}
          </AppText>
          <RowAmount text={money(row.grossMinor)} />
        </View>
      }
    />
  );
}

const useStyles = createStyles(() => ({ amount: { alignItems: 'flex-end' } }));
