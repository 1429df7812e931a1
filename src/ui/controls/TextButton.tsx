/*
 * Draws a pressable label from `label` and `quiet`, and passes the caller's other properties on to
 * `AppPressable`.
 */
import { AppText } from '../content/AppText';
import { createStyles } from '../createStyles';
import { AppPressable, type AppPressableProps, TOUCH_TARGET } from './AppPressable';

/**
 * `children` and `style` are left out because the component sets both itself.
 */
interface TextButtonProps extends Omit<AppPressableProps, 'children' | 'style'> {
  label: string;
  /** For a secondary action, such as cancelling. */
  quiet?: boolean | undefined;
}

/** A button without a background. */
export function TextButton({ label, quiet = false, ...pressable }: TextButtonProps) {
  const styles = useStyles();
  return (
    <AppPressable {...pressable} style={styles.button}>
      <AppText color={quiet ? 'textSecondary' : 'primary'} style={styles.label} variant="small">
        {label}
      </AppText>
    </AppPressable>
  );
}

/**
 * `minWidth` keeps a very short label at least `TOUCH_TARGET` wide, and the centred text then sits
 * in the middle of that area.
 */
const useStyles = createStyles(() => ({
  button: { minWidth: TOUCH_TARGET },
  label: { fontWeight: '700', textAlign: 'center' },
}));
