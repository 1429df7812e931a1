/*
 * Lays out the accounts tab from top to bottom: an optional card for withdrawing, a card for
 * adding an account, then the accounts or an empty state. It loads and stores nothing itself; data
 * and callbacks come from the parent, and those for single accounts are passed on to every row.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { LinkRow } from '@/ui/controls/LinkRow';
import { createStyles } from '@/ui/createStyles';
import { EmptyState } from '@/ui/states/EmptyState';

import type { PayoutAccount } from '../records/payoutAccountRecords';
import { PayoutAccountRow, type PayoutAccountActions } from './PayoutAccountRow';

/**
 * Whatever `PayoutAccountActions` declares reaches the rows through `...actions`, so a new action
 * there needs no change in this component.
 */
interface AccountsListProps extends PayoutAccountActions {
  /** Undefined when the accounts could not be loaded, which differs from an empty list. */
  items: readonly PayoutAccount[] | undefined;
  /**
   * Undefined leaves out the whole card.
   */
  withdrawAction: { label: string; description: string; onPress: () => void } | undefined;
  onAdd: () => void;
}

/** The payout accounts tab of the wallet. */
export function AccountsList({ items, withdrawAction, onAdd, ...actions }: AccountsListProps) {
  const { t } = useI18n();
  const styles = useStyles();
  // With undefined `items`, neither the hint, the empty state nor a row appears, and the parent
  // has to report the failure. An empty list shows the empty state, and two accounts show the hint
  // and two rows. The conditions are ternaries because `items?.length && ...` would return 0 for
  // an empty list, and React Native cannot render a number outside a text.
  return (
    <View style={styles.list}>
      {withdrawAction ? (
        <Card style={[styles.card, styles.highlighted]}>
          <LinkRow
            icon="arrow-up-circle-outline"
            onPress={withdrawAction.onPress}
            subtitle={withdrawAction.description}
            title={withdrawAction.label}
          />
        </Card>
      ) : null}
      <Card style={styles.card}>
        <LinkRow
          icon="add"
          onPress={onAdd}
          subtitle={t('coachWallet.sensitiveHint')}
          title={t('coachWallet.addAccount')}
        />
      </Card>
      {items?.length ? (
        <AppText color="textSecondary" variant="caption">
          {t('coachWallet.defaultAccountHint')}
        </AppText>
      ) : null}
      {items?.length === 0 ? (
        <EmptyState
          icon="card-outline"
          description={t('coachWallet.noAccountsBody')}
          title={t('coachWallet.noAccounts')}
        />
      ) : null}
      {items?.map((account) => (
        <PayoutAccountRow key={account.id} account={account} {...actions} />
      ))}
    </View>
  );
}

/**
 * `highlighted` is added to `card` and supplies only the border.
 */
const useStyles = createStyles(({ colors, spacing }) => ({
  list: { gap: spacing.space3 },
  card: { padding: spacing.space3 },
  highlighted: { borderWidth: 1, borderColor: colors.primary },
}));
