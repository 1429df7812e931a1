import { useI18n } from '@/i18n/I18nProvider';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { PhoneInput } from '@/ui/controls/PhoneInput';
import { createStyles } from '@/ui/createStyles';

import type { AuthFormHandle } from './useAuthForm';

interface PhoneNumberFieldProps {
  auth: AuthFormHandle;
  /** True once a code has been sent to this number, which can then no longer be edited. */
  isSettled: boolean;
  onSubmit: () => void;
  returnKeyType: 'next' | 'send';
}

export function PhoneNumberField({
  auth,
  isSettled,
  onSubmit,
  returnKeyType,
}: PhoneNumberFieldProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const { form, busy, edit } = auth;
  const editable = !busy && !isSettled;
  return (
    <PhoneInput
      {...auth.field('phone')}
      countryCode={
        <AppTextInput
          aria-label={t('auth.countryCode')}
          autoComplete="tel-country-code"
          editable={editable}
          keyboardType="phone-pad"
          onChangeText={(countryCode) => edit({ countryCode })}
          onSubmitEditing={() => auth.focus('phone')}
          returnKeyType="next"
          style={styles.countryCode}
          submitBehavior="submit"
          value={form.countryCode}
        />
      }
      editable={editable}
      label={t('auth.phoneNumber')}
      onSubmitEditing={onSubmit}
      placeholder={t('auth.phonePlaceholder')}
      returnKeyType={returnKeyType}
      submitBehavior={returnKeyType === 'next' ? 'submit' : 'blurAndSubmit'}
    />
  );
}

const useStyles = createStyles(() => ({ countryCode: { width: 80 } }));
