import { Component, type ReactNode, Suspense, useEffect, useId, useReducer, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { rootNavigationRef } from '@/navigation/rootNavigation';
import { useNetworkForegroundRefresh } from '@/navigation/useNetworkForegroundRefresh';
import { ErrorState } from '@/ui/states/ErrorState';
import { Spinner } from '@/ui/states/Spinner';

import { PageFocus } from './PageFocus';
import { PageLoadError, prepareMobileLazyRetry } from './reloadableLazy';

/** Requests may still fail for a moment after the connection is reported to be back. */
const SETTLE_MS = 1000;

/**
 * Wraps a page whose code is loaded when it is first rendered. While the app's first page loads,
 * the start-up screen stays; later pages show a spinner between the header and the tabs.
 */
export function LazyPage({ children }: { children: ReactNode }) {
  const [isFirstPage] = useState(() => !rootNavigationRef.isReady());
  const [isRetry, setIsRetry] = useState(false);
  const waitsInPlace = !isFirstPage || isRetry;
  // Counted here and not in the error view, because the connection may return while a load is still
  // failing.
  const [returns, countReturn] = useReducer((count: number) => count + 1, 0);
  useNetworkForegroundRefresh(`page:code:${useId()}`, countReturn);
  const [returnsBeforeLoad, setReturnsBeforeLoad] = useState(0);
  function retry() {
    setIsRetry(true);
    setReturnsBeforeLoad(returns);
  }
  return (
    <PageFocus>
      <LoadBoundary isBack={returns > returnsBeforeLoad} onRetry={retry}>
        {waitsInPlace ? <Suspense fallback={<LoadingPage />}>{children}</Suspense> : children}
      </LoadBoundary>
    </PageFocus>
  );
}

interface LoadBoundaryProps {
  /** Whether the app or the connection returned after the code was requested. */
  isBack: boolean;
  onRetry: () => void;
  children: ReactNode;
}

/**
 * Catches code that could not be loaded. Other errors are handled by the boundary around the whole
 * app.
 */
class LoadBoundary extends Component<LoadBoundaryProps, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError(error: unknown) {
    if (!(error instanceof PageLoadError)) throw error;
    return { failed: true };
  }

  private readonly retry = () => {
    prepareMobileLazyRetry();
    this.props.onRetry();
    this.setState({ failed: false });
  };

  override render() {
    const { isBack, children } = this.props;
    return this.state.failed ? <MissingPage isBack={isBack} onRetry={this.retry} /> : children;
  }
}

function MissingPage({ isBack, onRetry }: Omit<LoadBoundaryProps, 'children'>) {
  const { t } = useI18n();
  // A user who returns to the page should not see the old failure.
  useEffect(() => prepareMobileLazyRetry, []);
  useEffect(() => {
    if (!isBack) return undefined;
    const timer = setTimeout(onRetry, SETTLE_MS);
    return () => clearTimeout(timer);
  }, [isBack, onRetry]);
  return (
    <View style={styles.page}>
      <ErrorState
        description={t('state.pageErrorBody')}
        onRetry={onRetry}
        title={t('state.pageErrorTitle')}
      />
    </View>
  );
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
