import { View } from 'react-native';

import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';

interface StepHeadProps {
  back: { text: MessageKey; disabled: boolean; onPress: () => void };
  /** The explanation of a recovery step; omitted for a registration step. */
  recoveryText?: MessageKey | undefined;
}

/** The heading of a registration or recovery step, with a button that returns to signing in. */
export function StepHead({ back, recoveryText }: StepHeadProps) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <>
      <AppButton
        disabled={back.disabled}
        label={`← ${t(back.text)}`}
        onPress={back.onPress}
        size="sm"
        style={styles.back}
        variant="secondary"
      />
      <View style={styles.texts}>
        <AppText role="heading" variant="h2">
          {t(recoveryText ? 'auth.recoveryRequestTitle' : 'auth.registrationTitle')}
        </AppText>
        {recoveryText && (
          <AppText color="textSecondary" variant="small">
            {t(recoveryText)}
          </AppText>
        )}
      </View>
    </>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  back: { alignSelf: 'flex-start' },
  texts: { gap: spacing.space1 },
}));
