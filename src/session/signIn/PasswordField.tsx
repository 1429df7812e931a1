import { useI18n } from '@/i18n/I18nProvider';
import { AppTextInput, type AppTextInputProps } from '@/ui/controls/AppTextInput';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

interface PasswordFieldProps extends AppTextInputProps {
  visible: boolean;
  onToggleVisible: () => void;
  toggleDisabled?: boolean | undefined;
}

/** A password field with a button that shows or hides the password. */
export function PasswordField({
  visible,
  onToggleVisible,
  toggleDisabled,
  ...input
}: PasswordFieldProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppTextInput
      autoCapitalize="none"
      autoCorrect={false}
      {...input}
      boxStyle={styles.box}
      secureTextEntry={!visible}
      trailing={
        <IconButton
          color={colors.textSecondary}
          disabled={toggleDisabled}
          icon={visible ? 'eye-off-outline' : 'eye-outline'}
          label={t(visible ? 'auth.hidePassword' : 'auth.showPassword')}
          onPress={onToggleVisible}
        />
      }
    />
  );
}

const useStyles = createStyles(({ spacing }) => ({
  // The button already has padding of its own.
  box: { paddingRight: spacing.space1 },
}));
