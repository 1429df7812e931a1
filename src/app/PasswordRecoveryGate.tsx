import { StatusBar } from 'react-native';

import { StripeMobileProvider } from '@/navigation/notYetBuilt';
import { MobileTelemetrySync } from '@/runtime/telemetry/MobileTelemetrySync';
import { AuthProvider, useAuth } from '@/session/AuthProvider';
import { usePasswordRecovery } from '@/session/PasswordRecoveryProvider';
import { PasswordRecoveryScreen } from '@/session/recovery/PasswordRecoveryScreen';

import { RootNavigator } from './navigation/RootNavigator';

/** Nobody is signed in while a password is being recovered, so nothing else is mounted then. */
export function PasswordRecoveryGate() {
  const { state } = usePasswordRecovery();
  if (state.kind !== 'idle') return <PasswordRecoveryScreen />;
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
      <StatusBar barStyle="dark-content" />
      <RootNavigator initialRouteName={initialRouteName} />
    </>
  );
}
