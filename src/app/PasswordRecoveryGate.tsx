import { useEffect, useState } from 'react';

import { StripeMobileProvider } from '@/booking/StripeMobileProvider';
import { useI18n } from '@/i18n/I18nProvider';
import { unregisterCurrentPushDevice } from '@/notifications/pushNotifications';
import { MobileTelemetrySync } from '@/runtime/telemetry/MobileTelemetrySync';
import { AuthProvider, useAuth } from '@/session/AuthProvider';
import { usePasswordRecovery } from '@/session/recovery/PasswordRecoveryProvider';
import { PasswordRecoveryScreen } from '@/session/recovery/PasswordRecoveryScreen';
import { StartupScreen } from '@/session/startup/StartupScreen';

import { LocaleError } from './navigation/LocaleError';
import { RootNavigator } from './navigation/RootNavigator';

/** Replaces the app during a password recovery, when no user is signed in. */
export function PasswordRecoveryGate() {
  const { state } = usePasswordRecovery();
  const { ready, loadError } = useI18n();
  if (state.kind !== 'idle') {
    if (loadError) return <LocaleError />;
    if (!ready) return <StartupScreen phase="locale" />;
    return state.kind === 'initializing' ? <InitializingRecovery /> : <PasswordRecoveryScreen />;
  }
  return (
    <StripeMobileProvider>
      <AuthProvider beforeSignOut={unregisterCurrentPushDevice}>
        <AuthenticatedApp initialRouteName={state.returnToLogin ? 'Auth' : 'Main'} />
      </AuthProvider>
    </StripeMobileProvider>
  );
}

/**
 * Most starts have no password recovery to continue, which is known within this time. Showing its
 * screen until then would only flicker.
 */
const INITIALIZING_DELAY_MS = 500;

function InitializingRecovery() {
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), INITIALIZING_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  return isLate ? <PasswordRecoveryScreen /> : <StartupScreen />;
}

function AuthenticatedApp({ initialRouteName }: { initialRouteName: 'Main' | 'Auth' }) {
  const { session } = useAuth();
  return (
    <>
      <MobileTelemetrySync accessToken={session?.access_token} />
      <RootNavigator initialRouteName={initialRouteName} />
    </>
  );
}
