import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

interface FilterFieldProps {
  label: string;
  /** A part of a field and not a field of its own. */
  minor?: boolean | undefined;
  /** What is filled in; it names itself to screen readers. */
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
