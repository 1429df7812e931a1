import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { DetailPill } from '@/ui/content/DetailPill';
import { FittedText } from '@/ui/content/FittedText';
import { HeroPanel } from '@/ui/content/HeroPanel';
import { HeroFigures, HeroText } from '@/ui/content/HeroText';
import { HeroButton } from '@/ui/controls/HeroButton';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';

import type { WalletSummary } from '../records/walletRecords';
import { useMoneyText } from '../useMoneyText';
import type { WithdrawAction } from './useWithdrawAction';
import { feePercent } from './walletRules';

export function BalanceCard({
  summary,
  action,
}: {
  summary: WalletSummary;
  action: WithdrawAction;
}) {
  const { t } = useI18n();
  const styles = useStyles();
  const money = useMoneyText(summary);
  const { limits } = summary;
  const available = money(summary.availableMinor);
  return (
    <HeroPanel>
      <View accessible aria-label={`${t('coachWallet.available')} ${available}`} role="group">
        <View style={styles.head}>
          <HeroText quiet style={styles.label} variant="small">
            {t('coachWallet.available')}
          </HeroText>
          <DetailPill icon="wallet-outline" label={summary.currency} tone="onDark" />
        </View>
        <FittedText fontSize={36} style={styles.available}>
          {available}
        </FittedText>
      </View>
      <HeroFigures
        figures={[
          { label: t('coachWallet.frozen'), value: money(summary.frozenMinor) },
          { label: t('coachWallet.estimated'), value: money(summary.estimatedIncomeMinor) },
        ]}
      />
      <View style={styles.rules}>
        <DetailPill
          icon="receipt-outline"
          label={`${t('coachWallet.fee')} ${feePercent(limits.feeBasisPoints)}%`}
          tone="onDark"
        />
        <DetailPill
          icon="arrow-down-circle-outline"
          label={`${t('coachWallet.withdrawAmount')} ≥ ${money(limits.minMinor)}`}
          tone="onDark"
        />
      </View>
      <HeroButton
        icon={action.addsAccount ? 'add-circle-outline' : 'arrow-up-circle-outline'}
        label={action.label}
        onPress={action.onPress}
      />
      {summary.withdrawEnabled || action.addsAccount ? null : <Notice text={action.description} />}
    </HeroPanel>
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  label: { flex: 1 },
  available: { color: colors.textOnPrimary },
  rules: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
}));
