import { useRef, useState } from 'react';
import { View } from 'react-native';

import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import type { TextField } from '@/ui/controls/AppTextInput';
import { createStyles } from '@/ui/createStyles';
import { FormScreen } from '@/ui/layout/FormScreen';
import { Notice } from '@/ui/states/Notice';

import { PasswordField } from '../signIn/PasswordField';
import { PASSWORD_RECOVERY_MAX_LENGTH } from './newPassword';
import type { RecoverySubmitError } from './PasswordRecovery';
import { usePasswordRecovery } from './PasswordRecoveryProvider';
import { RecoveryBadge } from './RecoveryBadge';

const ERROR_TEXTS: Record<RecoverySubmitError, MessageKey> = {
  required: 'auth.recoveryPasswordRequired',
  weak: 'auth.recoveryPasswordWeak',
  tooLong: 'auth.passwordTooLong',
  mismatch: 'auth.recoveryPasswordMismatch',
  network: 'auth.recoveryPasswordNetwork',
  rejected: 'auth.recoveryPasswordRejected',
};

export function NewPasswordForm() {
  const { t } = useI18n();
  const styles = useStyles();
  const { submitting, submitError, updatePassword, returnToLogin } = usePasswordRecovery();
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const [passwordVisible, setPasswordVisible] = useState(false);
  const [confirmationVisible, setConfirmationVisible] = useState(false);
  const confirmationField = useRef<TextField>(null);

  const submit = () => void updatePassword(password, confirmation);
  const common = {
    autoComplete: 'new-password',
    editable: !submitting,
    maxLength: PASSWORD_RECOVERY_MAX_LENGTH,
  } as const;
  return (
    <FormScreen style={styles.content}>
      <View style={styles.head}>
        <RecoveryBadge color="primary" icon="lock-closed-outline" />
        <AppText role="heading" style={styles.centred} variant="h2">
          {t('auth.recoverySetTitle')}
        </AppText>
        <AppText color="textSecondary" style={styles.centred}>
          {t('auth.recoverySetDesc')}
        </AppText>
      </View>
      <PasswordField
        {...common}
        autoFocus
        label={t('auth.recoveryNewPassword')}
        onChangeText={setPassword}
        onSubmitEditing={() => confirmationField.current?.focus()}
        onToggleVisible={() => setPasswordVisible(!passwordVisible)}
        returnKeyType="next"
        submitBehavior="submit"
        value={password}
        visible={passwordVisible}
      />
      <PasswordField
        {...common}
        ref={confirmationField}
        label={t('auth.recoveryConfirmPassword')}
        onChangeText={setConfirmation}
        onSubmitEditing={submit}
        onToggleVisible={() => setConfirmationVisible(!confirmationVisible)}
        returnKeyType="done"
        value={confirmation}
        visible={confirmationVisible}
      />
      <AppText color="textSecondary" variant="caption">
        {t('auth.recoveryPasswordHint')}
      </AppText>
      {submitError && <Notice text={t(ERROR_TEXTS[submitError])} tone="danger" />}
      <AppButton
        label={t(submitting ? 'auth.recoveryUpdating' : 'auth.recoveryUpdatePassword')}
        loading={submitting}
        onPress={submit}
      />
      <AppButton
        disabled={submitting}
        label={t('common.cancel')}
        onPress={returnToLogin}
        variant="secondary"
      />
    </FormScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  content: { gap: spacing.space4 },
  head: { alignItems: 'center', gap: spacing.space3, marginVertical: spacing.space4 },
  centred: { textAlign: 'center' },
}));
