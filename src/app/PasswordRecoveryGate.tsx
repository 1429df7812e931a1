import { type ReactNode, useEffect, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { usePasswordRecovery } from '@/session/recovery/PasswordRecoveryProvider';
import { PasswordRecoveryScreen } from '@/session/recovery/PasswordRecoveryScreen';
import { StartupScreen } from '@/session/startup/StartupScreen';

import { LocaleError } from './navigation/LocaleError';

/** Replaces the app during a password recovery, when no user is signed in. */
export function PasswordRecoveryGate({ children }: { children: ReactNode }) {
  const { state } = usePasswordRecovery();
  const { ready, loadError } = useI18n();
  if (state.kind !== 'idle') {
    if (loadError) return <LocaleError />;
    if (!ready) return <StartupScreen phase="locale" />;
    return state.kind === 'initializing' ? <InitializingRecovery /> : <PasswordRecoveryScreen />;
  }
  return children;
}

/**
 * Most starts have no password recovery to continue. That is known within this time, even if the key
 * store fails at first, and until then nobody should read about a link.
 */
const INITIALIZING_DELAY_MS = 2_500;

function InitializingRecovery() {
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), INITIALIZING_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  return isLate ? <PasswordRecoveryScreen /> : <StartupScreen />;
}
