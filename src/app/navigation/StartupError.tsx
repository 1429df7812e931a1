import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { AppScreen } from '@/ui/layout/AppScreen';
import { ErrorState } from '@/ui/states/ErrorState';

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
      {children}
    </AppScreen>
  );
}

const styles = StyleSheet.create({ page: { alignItems: 'center', justifyContent: 'center' } });
