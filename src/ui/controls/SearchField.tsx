import { useI18n } from '@/i18n/I18nProvider';

import { Icon } from '../content/Icon';
import { createStyles } from '../createStyles';
import { useTheme } from '../theme';
import { AppTextInput, type AppTextInputProps } from './AppTextInput';
import { IconButton } from './IconButton';

interface SearchFieldProps extends Pick<AppTextInputProps, 'ref' | 'style'> {
  /** Also the field's label for screen readers. */
  placeholder: string;
  value: string;
  onChange: (text: string) => void;
}

/** A search field that filters a list of options while the user types. */
export function SearchField({ placeholder, value, onChange, ...field }: SearchFieldProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppTextInput
      {...field}
      aria-label={placeholder}
      autoCapitalize="none"
      autoCorrect={false}
      leading={<Icon color={colors.textSecondary} name="search" />}
      onChangeText={onChange}
      placeholder={placeholder}
      trailing={
        value ? (
          <IconButton
            color={colors.textSecondary}
            icon="close-circle"
            label={t('booking.clearSearch')}
            onPress={() => onChange('')}
            style={styles.clear}
          />
        ) : null
      }
      value={value}
    />
  );
}

const useStyles = createStyles(({ spacing }) => ({ clear: { marginRight: -spacing.space2 } }));
