import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/controls/AppButton';
import { TOUCH_TARGET } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';

import type { AuthFormHandle } from './useAuthForm';

/** Links to registration and password recovery. */
export function OtherWays({ auth }: { auth: AuthFormHandle }) {
  const { t } = useI18n();
  const styles = useStyles();
  const { form, busy, edit } = auth;
  const { flow, fieldErrors } = form;
  const goTo = (step: 'register' | 'recovery') =>
    flow === 'email' ? { emailStep: step } : { phoneStep: step };

  const register = () =>
    edit({
      ...goTo('register'),
      error: null,
      role: null,
      agreements: {},
      fieldErrors: { ...fieldErrors, role: undefined },
    });
  const recover = () => edit({ ...goTo('recovery'), error: null, success: null }, flow);

  const button = {
    disabled: busy,
    size: 'sm',
    style: styles.button,
    variant: 'secondary',
  } as const;
  return (
    <View style={styles.row}>
      <AppButton {...button} label={t('auth.registerNow')} onPress={register} />
      <AppButton {...button} label={t('auth.forgotPassword')} onPress={recover} />
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
  button: {
    flexGrow: 1,
    flexShrink: 1,
    minHeight: TOUCH_TARGET,
    paddingHorizontal: spacing.space1,
  },
}));
