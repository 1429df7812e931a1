import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

interface FilterFieldProps {
  label: string;
  /** True for a part of another field, which gets a smaller label. */
  minor?: boolean | undefined;
  /** The control of the field. It must have an accessible label of its own. */
  children: ReactNode;
}

export function FilterField({ label, minor = false, children }: FilterFieldProps) {
  const styles = useStyles();
  return (
    <View style={styles.field}>
      <AppText
        aria-hidden
        color={minor ? 'textSecondary' : 'textPrimary'}
        variant={minor ? 'caption' : 'h3'}
      >
        {label}
      </AppText>
      {children}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({ field: { gap: spacing.space2 } }));
