/*
 * Shows the button that saves the prices and, above it in the code, a short status. The status
 * tells whether there are changes to save or when the saved prices take effect. All values come
 * from the parent, and nothing is kept here.
 */
import { View } from 'react-native';

import { formatInstant } from '@/domain/formatters';
import { dotted } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { ActionBar } from '@/ui/layout/ActionBar';
import { useTheme } from '@/ui/theme';

import { Dot } from '../Dot';

interface PricingFooterProps {
  /**
   * Chooses the status and also enables the button, which is disabled when there is nothing to
   * save.
   */
  dirty: boolean;
  /** Whether an input is wrong, so that the prices cannot be published. */
  invalid: boolean;
  saving: boolean;
  effectiveAt: string | null;
  onSave: () => void;
}

export function PricingFooter({ dirty, invalid, saving, effectiveAt, onSave }: PricingFooterProps) {
  const { t, locale } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const saved = [t('coachLaunch.pricingSavedState'), formatInstant(effectiveAt, locale, {})];
  // A wrong input removes the status, so that neither the ready nor the saved text appears beside
  // it.
  return (
    <ActionBar>
      {invalid ? null : (
        <View style={styles.status}>
          {dirty ? (
            <Dot color={colors.warning} />
          ) : (
            <Icon color={colors.success} name="checkmark-circle" size={16} />
          )}
          <AppText color="textSecondary" style={styles.text} variant="small">
            {dirty ? t('coachLaunch.pricingReadyToSave') : dotted(...saved)}
          </AppText>
        </View>
      )}
      <AppButton
        disabled={!dirty}
        label={t('coachLaunch.savePricing')}
        loading={saving}
        onPress={onSave}
      />
    </ActionBar>
  );
}

/**
 * The flexible text takes the width left by the mark and wraps within it.
 */
const useStyles = createStyles(({ spacing }) => ({
  status: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  text: { flex: 1 },
}));
