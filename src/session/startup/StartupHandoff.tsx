import { type ReactNode, useLayoutEffect } from 'react';

import { useStartupCurtain } from './StartupCurtain';
import type { StartupStep } from './StartupPicture';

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
