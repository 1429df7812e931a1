import type { ReactNode } from 'react';
import { View } from 'react-native';

import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { ErrorState } from '@/ui/states/ErrorState';
import { MIN_ACTION_WIDTH } from '@/ui/states/StateMessage';

interface StartupErrorProps {
  title: string;
  description: string;
  onRetry?: () => void;
  retryLabel?: string;
  /** Further buttons, for when trying again does not help. */
  children?: ReactNode;
}

export function StartupError({ children, ...error }: StartupErrorProps) {
  const styles = useStyles();
  return (
    <AppScreen style={styles.page}>
      <ErrorState {...error} />
      <View style={[styles.actions, error.onRetry && styles.belowRetry]}>{children}</View>
    </AppScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  page: { alignItems: 'center', justifyContent: 'center' },
  actions: { minWidth: MIN_ACTION_WIDTH, gap: spacing.space3 },
  // The button of the message has the same distance to these as they have to each other.
  belowRetry: { marginTop: spacing.space3 - spacing.space5 },
}));
