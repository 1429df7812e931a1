import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/AppButton';
import { TOUCH_TARGET } from '@/ui/AppPressable';
import { createStyles } from '@/ui/createStyles';

interface OtherWaysProps {
  disabled: boolean;
  onRegister: () => void;
  onForgotPassword: () => void;
}

/** For those who cannot sign in: they have no account yet, or no password any more. */
export function OtherWays({ disabled, onRegister, onForgotPassword }: OtherWaysProps) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <View style={styles.row}>
      <AppButton
        disabled={disabled}
        label={t('auth.registerNow')}
        onPress={onRegister}
        size="sm"
        style={styles.button}
        variant="secondary"
      />
      <AppButton
        disabled={disabled}
        label={t('auth.forgotPassword')}
        onPress={onForgotPassword}
        size="sm"
        style={styles.button}
        variant="secondary"
      />
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  row: { flexDirection: 'row', gap: spacing.space3 },
  button: { flex: 1, minHeight: TOUCH_TARGET },
}));
