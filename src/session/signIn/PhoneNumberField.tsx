import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppTextInput } from '@/ui/controls/AppTextInput';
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
    <View style={styles.field}>
      <AppText aria-hidden style={styles.label} variant="small">
        {t('auth.phoneNumber')}
      </AppText>
      <View style={styles.row}>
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
        <AppTextInput
          {...auth.field('phone')}
          aria-label={t('auth.phoneNumber')}
          autoComplete="tel-national"
          editable={editable}
          keyboardType="phone-pad"
          onSubmitEditing={onSubmit}
          placeholder={t('auth.phonePlaceholder')}
          returnKeyType={returnKeyType}
          style={styles.number}
          submitBehavior={returnKeyType === 'next' ? 'submit' : 'blurAndSubmit'}
        />
      </View>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  field: { gap: spacing.space1 },
  label: { fontWeight: '600' },
  row: { flexDirection: 'row', gap: spacing.space2 },
  countryCode: { width: 80 },
  number: { flex: 1 },
}));
