import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

import { AgreementBox } from './AgreementBox';
import { RolePicker } from './RolePicker';
import type { AuthFormHandle } from './useAuthForm';

/** The role and the agreements that a user chooses when registering. */
export function RegistrationChoices({ auth }: { auth: AuthFormHandle }) {
  const { t } = useI18n();
  const styles = useStyles();
  const { form, busy, edit } = auth;
  const { fieldErrors, agreements } = form;
  return (
    <>
      <View style={styles.roles}>
        <AppText role="heading" variant="h3">
          {t('auth.chooseRoleTitle')}
        </AppText>
        <RolePicker
          disabled={busy}
          onChange={(role) => edit({ role, fieldErrors: { ...fieldErrors, role: undefined } })}
          role={form.role}
        />
        {fieldErrors.role && (
          <AppText aria-live="polite" color="danger" variant="caption">
            {t(fieldErrors.role)}
          </AppText>
        )}
      </View>
      <AgreementBox
        agreements={agreements}
        disabled={busy}
        onAgree={(type, acceptedAt) =>
          edit({ agreements: { ...agreements, [type]: acceptedAt }, error: null })
        }
      />
    </>
  );
}

const useStyles = createStyles(({ spacing }) => ({ roles: { gap: spacing.space2 } }));
