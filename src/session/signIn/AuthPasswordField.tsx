import { useI18n } from '@/i18n/I18nProvider';

import { PasswordField } from './PasswordField';
import type { AuthFormHandle } from './useAuthForm';

interface AuthPasswordFieldProps {
  auth: AuthFormHandle;
  /** True when registering, that is, when the user chooses a new password. */
  isNew: boolean;
  /** True once a code has been sent for this password, which can then no longer be edited. */
  isSettled?: boolean;
  onSubmit: () => void;
}

export function AuthPasswordField({ auth, isNew, isSettled, onSubmit }: AuthPasswordFieldProps) {
  const { t } = useI18n();
  const { form, busy, edit } = auth;
  const field = auth.field('password');
  return (
    <PasswordField
      {...field}
      autoComplete={isNew ? 'new-password' : 'current-password'}
      editable={field.editable && !isSettled}
      label={t('auth.password')}
      onSubmitEditing={isNew ? undefined : onSubmit}
      onToggleVisible={() => edit({ passwordVisible: !form.passwordVisible })}
      placeholder={t('auth.passwordPlaceholder')}
      returnKeyType={isNew ? 'done' : 'go'}
      toggleDisabled={busy || isSettled}
      visible={form.passwordVisible}
    />
  );
}
