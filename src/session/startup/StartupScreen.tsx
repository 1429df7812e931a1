import { useLayoutEffect } from 'react';

import { useStartupCurtain } from './StartupCurtain';
import type { StartupStep } from './StartupPicture';

type StartupScreenProps = { [Name in keyof StartupStep]?: StartupStep[Name] | undefined };

/** Stands where the app has to wait: the curtain over the app shows for as long as this is there. */
export function StartupScreen({ phase = 'session', previewRole = null }: StartupScreenProps) {
  const setCurtain = useStartupCurtain();
  useLayoutEffect(() => {
    setCurtain({ phase, previewRole, fades: false });
    return () => setCurtain(null);
  }, [phase, previewRole, setCurtain]);
  return null;
}
