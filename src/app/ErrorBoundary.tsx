import { Component, Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { EMERGENCY_TEXTS } from '@/i18n/startupTexts';
import { captureMobileError } from '@/runtime/telemetry/errorTelemetry';

import { prepareMobileLazyRetry } from './navigation/reloadableLazy';
import { NoticePage } from './NoticePage';

interface BoundaryProps {
  title: string;
  message: string;
  retry: string;
  /** For the outermost boundary, which cannot use any provider. */
  emergency?: boolean;
  children: ReactNode;
}

class Boundary extends Component<BoundaryProps, { failed: boolean; retryKey: number }> {
  override state = { failed: false, retryKey: 0 };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown) {
    void captureMobileError('REACT_BOUNDARY', error);
  }

  private readonly retry = () => {
    prepareMobileLazyRetry();
    this.setState(({ retryKey }) => ({ failed: false, retryKey: retryKey + 1 }));
  };

  override render() {
    const { title, message, retry, emergency = false, children } = this.props;
    const { failed, retryKey } = this.state;
    if (!failed) return <Fragment key={retryKey}>{children}</Fragment>;
    return (
      <NoticePage
        actionLabel={retry}
        insideSafeArea={!emergency}
        message={message}
        onAction={this.retry}
        title={title}
      />
    );
  }
}

/**
 * Catches errors outside of the translated boundary, so its texts do not depend on the providers.
 */
export function EmergencyMobileErrorBoundary({ children }: { children: ReactNode }) {
  return (
    <View style={styles.fill}>
      <Boundary emergency {...EMERGENCY_TEXTS}>
        {children}
      </Boundary>
    </View>
  );
}

export function MobileErrorBoundary({ children }: { children: ReactNode }) {
  const { t, ready } = useI18n();
  const texts = ready
    ? {
        title: t('globalError.title'),
        message: t('globalError.message'),
        retry: t('globalError.retry'),
      }
    : EMERGENCY_TEXTS;
  return <Boundary {...texts}>{children}</Boundary>;
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
