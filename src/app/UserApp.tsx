import { StripeMobileProvider } from '@/booking/StripeMobileProvider';
import { unregisterCurrentPushDevice } from '@/notifications/pushNotifications';
import { MobileTelemetrySync } from '@/runtime/telemetry/MobileTelemetrySync';
import { AuthProvider, useAuth } from '@/session/AuthProvider';
import { usePasswordRecovery } from '@/session/recovery/PasswordRecoveryProvider';

import { RootNavigator } from './navigation/RootNavigator';

/** The app's pages, and what needs to know who is signed in. */
export function UserApp() {
  return (
    <StripeMobileProvider>
      <AuthProvider beforeSignOut={unregisterCurrentPushDevice}>
        <Pages />
      </AuthProvider>
    </StripeMobileProvider>
  );
}

function Pages() {
  const { session } = useAuth();
  const { state } = usePasswordRecovery();
  const returnsToLogin = state.kind === 'idle' && state.returnToLogin;
  return (
    <>
      <MobileTelemetrySync accessToken={session?.access_token} />
      <RootNavigator initialRouteName={returnsToLogin ? 'Auth' : 'Main'} />
    </>
  );
}
