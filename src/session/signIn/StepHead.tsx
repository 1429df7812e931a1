import { View } from 'react-native';

import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';

interface StepHeadProps {
  back: { text: MessageKey; disabled: boolean; onPress: () => void };
  /** What a recovery asks for. */
  recoveryText?: MessageKey | undefined;
}

/** The way back to signing in, and the heading of a recovery. */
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
      {recoveryText && (
        <View style={styles.texts}>
          <AppText role="heading" variant="h2">
            {t('auth.recoveryRequestTitle')}
          </AppText>
          <AppText color="textSecondary" variant="small">
            {t(recoveryText)}
          </AppText>
        </View>
      )}
    </>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  back: { alignSelf: 'flex-start' },
  texts: { gap: spacing.space1 },
}));
