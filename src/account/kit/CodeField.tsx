import { AppTextInput, type AppTextInputProps } from '@/ui/controls/AppTextInput';
import { createStyles } from '@/ui/createStyles';

/** The field of a one-time code; it takes the focus as it appears. */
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
