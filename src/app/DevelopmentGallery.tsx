import { lazy, type ReactNode, Suspense, useEffect, useState } from 'react';

import { initialUrl } from '@/platform/links';
import { env } from '@/runtime/config/mobileEnv';
import { StartupHandoff } from '@/session/startup/StartupHandoff';

const GalleryScreen = lazy(async () => ({
  default: (await import('@/ui/gallery/GalleryScreen')).GalleryScreen,
}));

const IS_DEVELOPMENT = env.deploymentEnvironment === 'development';

/** In a development build, the link "/gallery" opens the component gallery instead of the app. */
export function DevelopmentGallery({ children }: { children: ReactNode }) {
  // Undefined until the launch link has been read, so that the app does not start needlessly.
  const [isWanted, setWanted] = useState(IS_DEVELOPMENT ? undefined : false);
  useEffect(() => {
    if (!IS_DEVELOPMENT) return;
    void initialUrl()
      .catch(() => null)
      .then((link) => setWanted(/\/gallery$/.test(link ?? '')));
  }, []);
  if (isWanted === undefined) return null;
  if (!isWanted) return children;
  return (
    <StartupHandoff>
      <Suspense>
        <GalleryScreen />
      </Suspense>
    </StartupHandoff>
  );
}
