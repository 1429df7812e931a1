import { type ReactNode, useLayoutEffect } from 'react';

import { useStartupCurtain } from './StartupCurtain';
import type { StartupStep } from './StartupPicture';

interface StartupHandoffProps {
  children: ReactNode;
  phase?: StartupStep['phase'] | undefined;
  previewRole?: StartupStep['previewRole'] | undefined;
}

/** Wraps the first page and lets the start-up screen fade out above it. */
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
