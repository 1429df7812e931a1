/*
 * Shows one saved payout account, with its masked number and the actions on it. Pressing the name
 * or the line below it starts editing; the default and delete buttons lie outside that area, so
 * they do not open the form. Progress of a change of default comes from the parent, since it
 * concerns all rows, while progress of a deletion is kept in the row.
 */
import { View } from 'react-native';

import { dotted } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { useOneAtATime } from '@/runtime/useOneAtATime';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { Icon } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { StatusPill } from '@/ui/content/StatusPill';
import { AppPressable } from '@/ui/controls/AppPressable';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

import type { PayoutAccount } from '../records/payoutAccountRecords';

export interface PayoutAccountActions {
  /**
   * The account that is being made the default. Other accounts cannot become the default meanwhile.
   */
  defaultingAccountId: string | undefined;
  onEdit: (account: PayoutAccount) => void;
  /**
   * Returns nothing to wait for. The row learns of the progress through `defaultingAccountId`.
   */
  onDefault: (id: string) => void;
  /**
   * Returns a promise, unlike `onDefault`, because the row itself tracks how long the deletion
   * runs.
   */
  onDelete: (id: string) => Promise<void>;
}

export function PayoutAccountRow({
  account,
  ...actions
}: PayoutAccountActions & { account: PayoutAccount }) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { id, bankName, bankCountry, accountNumberMasked, isDefault } = account;
  // Belongs to this row alone, so a deletion here does not disable the delete buttons of other
  // accounts.
  const deletion = useOneAtATime();
  // Tells the account in progress from those that merely have to wait. With `defaultingAccountId`
  // at `a`, row `a` shows the hourglass, and row `b` keeps its radio icon, though its button is
  // disabled too.
  const isBecomingDefault = actions.defaultingAccountId === id;
  return (
    <Card aria-label={bankName} role="group" style={styles.row}>
      <IconDisc icon="business-outline" />
      <View style={styles.texts}>
        <AppPressable onPress={() => actions.onEdit(account)}>
          <AppText variant="h3">{bankName}</AppText>
          <AppText color="textSecondary" variant="caption">
            {dotted(bankCountry, accountNumberMasked)}
          </AppText>
        </AppPressable>
        {isDefault ? (
          <StatusPill
            icon="checkmark-circle"
            label={t('coachWallet.defaultAccount')}
            style={styles.badge}
            tone="success"
          />
        ) : (
          <AppPressable
            aria-label={t('coachWallet.makeDefault')}
            disabled={actions.defaultingAccountId !== undefined}
            onPress={() => actions.onDefault(id)}
            style={styles.makeDefault}
          >
            <Icon
              color={colors.textLink}
              name={isBecomingDefault ? 'hourglass-outline' : 'radio-button-off'}
              size={16}
            />
            <AppText color="primary" variant="small">
              {t(isBecomingDefault ? 'coachWallet.settingDefault' : 'coachWallet.makeDefault')}
            </AppText>
          </AppPressable>
        )}
      </View>
      <IconButton
        color={colors.danger}
        disabled={deletion.busy}
        icon="trash-outline"
        label={t('coachWallet.deleteAccount')}
        onPress={() => void deletion.run(() => actions.onDelete(id))}
        size={20}
      />
    </Card>
  );
}

/**
 * The negative bottom margin of `makeDefault` takes `space2` off the height that the button adds
 * to the card.
 */
const useStyles = createStyles(({ spacing }) => ({
  row: { flexDirection: 'row', alignItems: 'flex-start', padding: spacing.space3 },
  texts: { flex: 1 },
  badge: { marginTop: spacing.space2 },
  makeDefault: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space1,
    marginBottom: -spacing.space2,
  },
}));
