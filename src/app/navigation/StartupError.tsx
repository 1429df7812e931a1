import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppScreen } from '@/ui/layout/AppScreen';
import { ErrorState } from '@/ui/states/ErrorState';
import { WAY_ON_WIDTH } from '@/ui/states/StateMessage';

interface StartupErrorProps {
  title: string;
  description: string;
  onRetry: () => void;
  retryLabel?: string;
  /** A further way on, for when trying again does not help. */
  children?: ReactNode;
}

export function StartupError({ children, ...error }: StartupErrorProps) {
  return (
    <AppScreen style={styles.page}>
      <ErrorState {...error} />
      <View style={styles.way}>{children}</View>
    </AppScreen>
  );
}

const styles = StyleSheet.create({
  page: { alignItems: 'center', justifyContent: 'center' },
  way: { minWidth: WAY_ON_WIDTH },
});
