/*
 * Puts the sign-in screen together from the banner, the tabs, the steps of the chosen flow, the
 * notices and the language switcher. The form's state lives in the handle from `useAuthForm`: the
 * steps receive it whole, while this component reads `form` and `busy` and makes changes through
 * `edit`.
 */
import { useEffect } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import type { AuthRedirect, RootScreenProps } from '@/navigation/routes';
import { createStyles } from '@/ui/createStyles';
import { FormScreen } from '@/ui/layout/FormScreen';
import { Step } from '@/ui/layout/Step';
import { Notice } from '@/ui/states/Notice';
import { cardSurface } from '@/ui/theme';

import { usePhoneAuthEnabled } from '../usePhoneAuthEnabled';
import { AuthHero } from './AuthHero';
import { EmailSteps } from './EmailSteps';
import { FlowTabs } from './FlowTabs';
import { LanguageSwitcher } from './LanguageSwitcher';
import { PhoneSteps } from './PhoneSteps';
import { useAuthForm } from './useAuthForm';

const HOME: AuthRedirect = { screen: 'Main' };

/** Lets users sign in, register or request a new password, by e-mail or by phone. */
export function AuthScreen({ navigation, route }: RootScreenProps<'Auth'>) {
  const { t } = useI18n();
  const styles = useStyles();
  const redirect = route.params?.redirect ?? HOME;
  const { screen: name, params } = redirect;
  // Resetting leaves only the destination in the history, so going back does not lead to the
  // sign-in screen again.
  const auth = useAuthForm(redirect, () =>
    navigation.reset({ index: 0, routes: [{ name, params }] }),
  );
  // `form.error` and `form.success` are functions of `t`, so a notice on display follows a change
  // of language.
  const { form, busy, edit } = auth;
  const offersPhone = usePhoneAuthEnabled();
  // While a request is running the flow stays as it is; the render after `busy` ends makes the
  // switch.
  const leavesPhone = !offersPhone && form.flow === 'phone' && !busy;
  // Runs after every render, but cannot loop: the edit sets the flow to 'email', which makes
  // `leavesPhone` false.
  useEffect(() => {
    if (leavesPhone) edit({ flow: 'email', error: null });
  });
  return (
    <FormScreen style={styles.content}>
      <AuthHero />
      <View style={styles.card}>
        {offersPhone && (
          <FlowTabs
            disabled={busy}
            onSelect={(flow) => edit({ flow, error: null })}
            selected={form.flow}
          />
        )}
        <Step name={`${form.emailStep} ${form.phoneStep}`} style={styles.step}>
          {form.flow === 'email' ? <EmailSteps auth={auth} /> : <PhoneSteps auth={auth} />}
        </Step>
        {form.error && <Notice text={form.error(t)} tone="danger" />}
        {form.success && <Notice respondsToUser text={form.success(t)} tone="success" />}
        <LanguageSwitcher disabled={busy} />
      </View>
    </FormScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  content: { gap: spacing.space4, paddingVertical: spacing.space4 },
  card: {
    ...cardSurface,
    gap: spacing.space4,
    padding: spacing.space4,
  },
  step: { gap: spacing.space4 },
}));
