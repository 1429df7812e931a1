import type { ReactNode, Ref } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

interface FormFieldProps {
  ref?: Ref<View> | undefined;
  label?: string | undefined;
  /** Shown at the end of the label's line, such as a character count. */
  trailing?: ReactNode;
  guidance?: string | undefined;
  error?: string | undefined;
  /** Tells screen readers that the children are a group of choices. */
  role?: 'radiogroup' | 'group' | undefined;
  children: ReactNode;
}

/** Adds a label and an error message to any form control, in the style of a text field. */
export function FormField({
  ref,
  label,
  trailing,
  guidance,
  error,
  role,
  children,
}: FormFieldProps) {
  const styles = useStyles();
  return (
    <View ref={ref} collapsable={false} style={styles.field}>
      {label ? (
        <View style={styles.line}>
          <AppText style={styles.label} variant="small">
            {label}
          </AppText>
          {trailing}
        </View>
      ) : null}
      {guidance ? (
        <AppText color="textSecondary" variant="caption">
          {guidance}
        </AppText>
      ) : null}
      <View {...(role && { role, 'aria-label': label })} style={styles.controls}>
        {children}
      </View>
      {error ? (
        <AppText color="danger" role="alert" variant="caption">
          {error}
        </AppText>
      ) : null}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  field: { gap: spacing.space1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  label: { flex: 1, fontWeight: '600' },
  controls: { gap: spacing.space2 },
}));
