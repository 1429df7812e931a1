/*
 * Builds the notification section of the settings from fixed rows, the push row and the switch for
 * marketing e-mails. The push state and the e-mail preferences are each read once here; the push
 * state is shared by `PushRow` and the phone maker's guide, so both show the same situation.
 * Required notifications have a badge or a lock instead of a control, and only the marketing row
 * writes a preference directly.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { hasOppoPushGuide, OppoPushGuide } from '@/notifications/OppoPushGuide';
import { useNotificationPreferences } from '@/notifications/useNotificationPreferences';
import { usePushOptIn } from '@/notifications/usePushOptIn';
import { Icon } from '@/ui/content/Icon';
import { StatusPill } from '@/ui/content/StatusPill';
import { AppSwitch } from '@/ui/controls/AppSwitch';
import { createStyles } from '@/ui/createStyles';
import { useToast } from '@/ui/overlays/ToastProvider';
import { Spinner } from '@/ui/states/Spinner';
import { toneColors, useTheme } from '@/ui/theme';

import { AccountSection } from '../AccountSection';
import { PushRow } from './PushRow';
import { SettingRow } from './SettingRow';

/**
 * The common start of the translation keys used here; `${TEXTS}.requiredBadge` gives
 * `navigation.settings.requiredBadge`.
 */
const TEXTS = 'navigation.settings';

/**
 * The notifications that a user receives by e-mail and on the phone, some of which are optional.
 */
export function NotificationSettings({ userId }: { userId: string }) {
  const { locale, t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const toast = useToast();
  const optIn = usePushOptIn();
  const preferences = useNotificationPreferences({
    userId,
    locale,
    // Every notice other than `marketing_saved` is reported as an error, so a new kind of success
    // needs its own branch here.
    onNotice: (notice) =>
      notice === 'marketing_saved'
        ? toast.show(t(`${TEXTS}.notificationsSaved`), 'success')
        : toast.show(t(`${TEXTS}.notificationsSaveError`), 'error'),
  });

  const { mode, vendor } = optIn.deliveryCapability;
  // Selects the footnote: true gives the key `notificationsVendorFootnote`, false gives
  // `notificationsFootnote`. `PushRow` tests the same mode for its subtitle, so the two texts
  // change together.
  const isUnreliable = mode === 'vendor_channel_unavailable';
  // One element used in two places: as the badge after the title of the essential e-mails, and in
  // the place of the control in the row of essential categories.
  const required = <StatusPill label={t(`${TEXTS}.requiredBadge`)} tone="success" />;
  // In the marketing row a spinner replaces the switch while the preferences load or the choice is
  // being saved. The switch thus never shows a value that is not loaded yet, and it cannot be
  // toggled again during a save.
  return (
    <AccountSection
      footnote={t(`${TEXTS}.notifications${isUnreliable ? 'VendorFootnote' : 'Footnote'}`)}
      title={t(`${TEXTS}.notificationsTitle`)}
    >
      <SettingRow
        badge={required}
        icon="shield-checkmark-outline"
        subtitle={t(`${TEXTS}.essentialEmailSubtitle`)}
        title={t(`${TEXTS}.essentialEmailTitle`)}
        tone="success"
      >
        <Icon color={colors.textSecondary} name="lock-closed" size={16} />
      </SettingRow>
      <PushRow optIn={optIn} preferencesLoading={preferences.loading} />
      <SettingRow
        aria-label={t(`${TEXTS}.essentialCategoriesTitle`)}
        icon="lock-closed-outline"
        role="summary"
        style={styles.band}
        subtitle={t(`${TEXTS}.essentialCategoriesSubtitle`)}
        title={t(`${TEXTS}.essentialCategoriesTitle`)}
        tone="success"
      >
        {required}
      </SettingRow>
      {hasOppoPushGuide(vendor) ? (
        <OppoPushGuide onOpenSystemSettings={optIn.openSystemSettings} vendor={vendor} />
      ) : null}
      <SettingRow
        icon="sparkles-outline"
        subtitle={t(`${TEXTS}.marketingEmailSubtitle`)}
        title={t(`${TEXTS}.marketingEmailTitle`)}
      >
        {preferences.loading || preferences.isSaving('marketing') ? (
          <Spinner />
        ) : (
          <AppSwitch
            hint={t(`${TEXTS}.marketingEmailSubtitle`)}
            label={t(`${TEXTS}.marketingEmailTitle`)}
            onChange={(value) => void preferences.toggleMarketing(value)}
            value={preferences.marketingEmail}
          />
        )}
      </SettingRow>
    </AccountSection>
  );
}

/**
 * Each padding equals the negative margin on its side, so only the background grows and the
 * content stays in line with the other rows. Changing one of a pair without the other would shift
 * the text.
 */
const useStyles = createStyles(({ spacing }) => ({
  // Extends the background to the edges of the card and to the adjacent lines.
  band: {
    marginHorizontal: -spacing.space4,
    marginVertical: -spacing.space3,
    paddingHorizontal: spacing.space4,
    paddingVertical: spacing.space3,
    backgroundColor: toneColors.neutral.bg,
  },
}));
