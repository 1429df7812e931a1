import { type ReactNode, Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { rootNavigationRef } from '@/navigation/rootNavigation';
import { Spinner } from '@/ui/states/Spinner';

/**
 * Stands around a page whose code is loaded when it is first drawn. The start-up screen waits for
 * the app's first page; later ones are waited for in their own place, below header and above tabs.
 */
export function LazyPage({ children }: { children: ReactNode }) {
  const [isFirstPage] = useState(() => !rootNavigationRef.isReady());
  if (isFirstPage) return children;
  return <Suspense fallback={<LoadingPage />}>{children}</Suspense>;
}

function LoadingPage() {
  return (
    <View style={styles.page}>
      <Spinner />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
