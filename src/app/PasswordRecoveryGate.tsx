import { StripeMobileProvider } from '@/booking/StripeMobileProvider';
import { useI18n } from '@/i18n/I18nProvider';
import { MobileTelemetrySync } from '@/runtime/telemetry/MobileTelemetrySync';
import { AuthProvider, useAuth } from '@/session/AuthProvider';
import { usePasswordRecovery } from '@/session/recovery/PasswordRecoveryProvider';
import { PasswordRecoveryScreen } from '@/session/recovery/PasswordRecoveryScreen';
import { StartupScreen } from '@/session/startup/StartupScreen';

import { LocaleError } from './navigation/LocaleError';
import { RootNavigator } from './navigation/RootNavigator';

/** Nobody is signed in while a password is being recovered, so nothing else is mounted then. */
export function PasswordRecoveryGate() {
  const { state } = usePasswordRecovery();
  const { ready, loadError } = useI18n();
  if (state.kind !== 'idle') {
    if (loadError) return <LocaleError />;
    return ready ? <PasswordRecoveryScreen /> : <StartupScreen phase="locale" />;
  }
  return (
    <StripeMobileProvider>
      <AuthProvider>
        <AuthenticatedApp initialRouteName={state.returnToLogin ? 'Auth' : 'Main'} />
      </AuthProvider>
    </StripeMobileProvider>
  );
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
