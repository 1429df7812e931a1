import { AppTextInput, type AppTextInputProps } from '@/ui/controls/AppTextInput';
import { createStyles } from '@/ui/createStyles';

/** A field for a one-time code, which is focused when it appears. */
export function CodeField(field: AppTextInputProps) {
  const styles = useStyles();
  return (
    <AppTextInput
      autoComplete="one-time-code"
      autoFocus
      keyboardType="number-pad"
      placeholder="••••••"
      textStyle={styles.digits}
      {...field}
    />
  );
}

const useStyles = createStyles(() => ({
  digits: { fontSize: 24, fontWeight: '700', letterSpacing: 10, textAlign: 'center' },
}));
