import type { AccountDeletionEligibility } from '@/accountApi/deletionApi';
import { useI18n } from '@/i18n/I18nProvider';
import { openTabPage } from '@/navigation/rootNavigation';
import { openHelp } from '@/navigation/webPages';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { toneColors, useTheme } from '@/ui/theme';

import { useAccountDeletionCopy } from './copy/accountDeletionCopy';

const BLOCKERS = [
  { code: 'ACTIVE_ORDERS', label: 'activeOrders', place: 'orders' },
  { code: 'ACTIVE_REFUNDS', label: 'activeRefunds', place: 'orders' },
  { code: 'ACTIVE_DISPUTES', label: 'activeDisputes', place: 'orders' },
  { code: 'ACTIVE_WITHDRAWALS', label: 'activeWithdrawals', place: 'wallet' },
  { code: 'WALLET_BALANCE', label: 'walletBalance', place: 'wallet' },
  { code: 'OPEN_SUPPORT', label: 'openSupport', place: 'help' },
] as const;

/**
 * A reason why the account cannot be deleted yet, with a link to the page where it can be resolved.
 */
export function BlockerRow({ code, count }: AccountDeletionEligibility['blockers'][number]) {
  const c = useAccountDeletionCopy();
  const { locale } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const known = BLOCKERS.find((blocker) => blocker.code === code);

  function open() {
    if (known?.place === 'help') openHelp(locale);
    else if (known?.place === 'wallet') openTabPage({ tab: 'AccountTab', screen: 'CoachWallet' });
    else openTabPage({ tab: 'BookingsTab', screen: 'OrdersList' });
  }

  return (
    <AppPressable onPress={open} style={styles.row}>
      <AppText style={styles.count} variant="caption">
        {count ?? '!'}
      </AppText>
      <AppText style={styles.label} variant="small">
        {known ? c[known.label] : ''}
      </AppText>
      <AppText color="primary" style={styles.action} variant="small">
        {c.handle}
      </AppText>
      <Icon color={colors.textLink} name="chevron-forward" size={16} />
    </AppPressable>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space2,
    padding: spacing.space2,
    borderRadius: radius.md,
    backgroundColor: colors.pageBackground,
  },
  count: {
    minWidth: 28,
    padding: 5,
    borderRadius: radius.full,
    backgroundColor: toneColors.danger.bg,
    color: toneColors.danger.text,
    fontWeight: '700',
    textAlign: 'center',
  },
  label: { flex: 1 },
  action: { fontWeight: '700' },
}));
