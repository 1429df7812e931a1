import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { IconDisc } from '@/ui/content/IconDisc';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { SegmentedTabs } from '@/ui/controls/SegmentedTabs';
import { createStyles } from '@/ui/createStyles';

import type { WalletSummary } from '../records/walletRecords';
import { BalanceCard } from './BalanceCard';
import { CashReceiptBanner } from './CashReceiptBanner';
import type { WalletView } from './useWallet';
import type { WithdrawAction } from './useWithdrawAction';
import type { RecoveryView } from './useWithdrawalRecovery';
import type { WalletTab } from './walletLines';
import { handedOverCash } from './walletRules';
import { WithdrawalRecoveryNotice } from './WithdrawalRecoveryNotice';

const TABS = [
  { value: 'ledger', icon: 'swap-vertical-outline' },
  { value: 'withdrawals', icon: 'paper-plane-outline' },
  { value: 'accounts', icon: 'card-outline' },
] as const;

interface WalletHeaderProps {
  summary: WalletSummary;
  view: WalletView;
  recovery: RecoveryView;
  withdrawAction: WithdrawAction;
  tab: WalletTab;
  onSelectTab: (tab: WalletTab) => void;
}

export function WalletHeader({
  summary,
  view,
  recovery,
  withdrawAction,
  tab,
  onSelectTab,
}: WalletHeaderProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const cash = handedOverCash(view.withdrawals.items);
  return (
    <View style={styles.header}>
      <SectionTitle
        subtitle={t('coachWallet.processingHint')}
        title={t('navigation.coach.wallet')}
        trailing={<IconDisc icon="lock-closed-outline" />}
        variant="h1"
      />
      <WithdrawalRecoveryNotice recovery={recovery} unit={summary} />
      <BalanceCard action={withdrawAction} summary={summary} />
      {cash ? (
        <CashReceiptBanner onConfirmed={view.wallet.refresh} unit={summary} withdrawal={cash} />
      ) : null}
      <SegmentedTabs
        onSelect={onSelectTab}
        selected={tab}
        stacked
        tabs={TABS.map((shown) => ({ ...shown, label: t(`coachWallet.tabs.${shown.value}`) }))}
      />
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  header: { gap: spacing.space4, marginBottom: spacing.space3 },
}));
