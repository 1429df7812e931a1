import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { getMobileAppVersion } from '@/runtime/config/mobileAppVersion';
import { useAuth } from '@/session/AuthProvider';
import { SignOutButton } from '@/session/SignOutButton';
import { StartupScreen } from '@/session/startup/StartupScreen';

import { identityState, isRefused } from './identityState';
import { LocaleError } from './LocaleError';
import { stableSessionIdentifier } from './sessionIdentifier';
import { StartupError } from './StartupError';
import { ViewerNavigation } from './ViewerNavigation';

/** For an account that the server has refused: the connection is not to blame. */
const REFUSED: Record<Locale, { title: string; description: string }> = {
  en: {
    title: 'This account can’t be used',
    description: 'Contact Tarnova support, or sign out and use another account.',
  },
  'zh-CN': {
    title: '此账号无法使用',
    description: '请联系 Tarnova 客服，或退出登录后使用其他账号。',
  },
  'zh-TW': { title: '此帳號無法使用', description: '請聯絡 Tarnova 客服，或登出後改用其他帳號。' },
};

/** Shows the app's pages as soon as the language and the user are known, or what went wrong. */
export function RootNavigator({
  initialRouteName,
}: {
  /** Decides where the first container starts; all later ones start on the tabs. */
  initialRouteName: 'Main' | 'Auth';
}) {
  const { locale, t, ready, loadError } = useI18n();
  const auth = useAuth();
  const { session, role, rolePreview, roleStatus, authStatus, loading } = auth;
  const [firstRoute, setFirstRoute] = useState(initialRouteName);

  if (loadError) {
    const timedOut = authStatus === 'timeout' || roleStatus === 'timeout';
    return <LocaleError {...(timedOut && { onRetry: auth.retryRole })} />;
  }

  const identity = identityState(auth);
  if (ready && identity === 'blocked') {
    const texts = isRefused(roleStatus)
      ? REFUSED[locale]
      : { title: t('auth.roleLoadErrorTitle'), description: t('auth.roleLoadErrorBody') };
    return (
      <StartupError {...texts} onRetry={auth.retryRole}>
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
        firstRoute={firstRoute}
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
