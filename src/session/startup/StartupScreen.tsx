import { useLayoutEffect } from 'react';

import { useStartupCurtain } from './StartupCurtain';
import type { StartupStep } from './StartupPicture';

type StartupScreenProps = { [Name in keyof StartupStep]?: StartupStep[Name] | undefined };

/** Shows the start-up curtain above the app for as long as this component is mounted. */
export function StartupScreen({ phase = 'session', previewRole = null }: StartupScreenProps) {
  const setCurtain = useStartupCurtain();
  useLayoutEffect(() => {
    setCurtain({ phase, previewRole, fades: false });
    return () => setCurtain(null);
  }, [phase, previewRole, setCurtain]);
  return null;
}
