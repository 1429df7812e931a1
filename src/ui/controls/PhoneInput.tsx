import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '../content/AppText';
import { createStyles } from '../createStyles';
import { AppTextInput, type AppTextInputProps } from './AppTextInput';

interface PhoneInputProps extends Omit<AppTextInputProps, 'hint' | 'style'> {
  /** Shown above both fields. It also names the number's field, unless `aria-label` does. */
  label: string;
  /** The field or button for the country code. */
  countryCode: ReactNode;
}

/** A phone number beside its country code. */
export function PhoneInput({ label, countryCode, ...input }: PhoneInputProps) {
  const styles = useStyles();
  return (
    <View style={styles.field}>
      <AppText aria-hidden style={styles.label} variant="small">
        {label}
      </AppText>
      <View style={styles.row}>
        {countryCode}
        <AppTextInput
          aria-label={label}
          autoComplete="tel-national"
          keyboardType="phone-pad"
          {...input}
          style={styles.number}
        />
      </View>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  field: { gap: spacing.space1 },
  label: { fontWeight: '600' },
  row: { flexDirection: 'row', gap: spacing.space2 },
  number: { flex: 1 },
}));
