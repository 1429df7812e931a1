import { type ReactNode, useLayoutEffect } from 'react';

import type { StartupStep } from './startup/StartupPicture';
import { useStartupCurtain } from './StartupCurtain';

interface StartupHandoffProps {
  children: ReactNode;
  phase?: StartupStep['phase'] | undefined;
  previewRole?: StartupStep['previewRole'] | undefined;
}

/** Stands around the first page, and lets the start-up screen fade away over it. */
export function StartupHandoff({
  children,
  phase = 'navigation',
  previewRole = null,
}: StartupHandoffProps) {
  const setCurtain = useStartupCurtain();
  useLayoutEffect(() => {
    setCurtain({ phase, previewRole, fades: true });
    return () => setCurtain(null);
  }, [phase, previewRole, setCurtain]);
  return children;
}
