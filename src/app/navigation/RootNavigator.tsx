import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { getMobileAppVersion } from '@/runtime/config/mobileAppVersion';
import { useAuth } from '@/session/AuthProvider';
import { SignOutButton } from '@/session/SignOutButton';
import { StartupScreen } from '@/session/startup/StartupScreen';

import { identityState, isRefused } from './identityState';
import { LocaleError } from './LocaleError';
import { RefusedAccount } from './RefusedAccount';
import { stableSessionIdentifier } from './sessionIdentifier';
import { StartupError } from './StartupError';
import { ViewerNavigation } from './ViewerNavigation';

/** Shows the app's pages as soon as the language and the user are known, or an error page. */
export function RootNavigator({
  initialRouteName,
}: {
  /** The first screen of the first navigation container; later ones start on the tabs. */
  initialRouteName: 'Main' | 'Auth';
}) {
  const { t, ready, loadError } = useI18n();
  const auth = useAuth();
  const { session, role, rolePreview, roleStatus, authStatus, loading } = auth;
  const [firstRoute, setFirstRoute] = useState(initialRouteName);

  if (loadError) {
    const timedOut = authStatus === 'timeout' || roleStatus === 'timeout';
    return <LocaleError {...(timedOut && { onRetry: auth.retryRole })} />;
  }

  const identity = identityState(auth);
  if (ready && identity === 'blocked') {
    if (isRefused(roleStatus)) return <RefusedAccount onRetry={auth.retryRole} />;
    return (
      <StartupError
        description={t('auth.roleLoadErrorBody')}
        onRetry={auth.retryRole}
        title={t('auth.roleLoadErrorTitle')}
      >
        {session ? <SignOutButton /> : null}
      </StartupError>
    );
  }
  if (ready && identity === 'settled') {
    const viewer = {
      userId: session?.user.id ?? null,
      role,
      sessionIdentifier: stableSessionIdentifier(session?.access_token),
      appVersion: getMobileAppVersion() || 'unknown',
    };
    return (
      <ViewerNavigation
        key={[viewer.userId, viewer.role, viewer.appVersion].join('|')}
        // After a cancelled password recovery the user is still signed in.
        firstRoute={session ? 'Main' : firstRoute}
        onReady={() => {
          setFirstRoute('Main');
          auth.completeStartup();
        }}
        viewer={viewer}
      />
    );
  }

  const waitsForRole = roleStatus === 'loading' ? 'role' : loading ? 'session' : 'navigation';
  return <StartupScreen phase={ready ? waitsForRole : 'locale'} previewRole={rolePreview} />;
}
