import { useEffect } from 'react';
import { View } from 'react-native';

import type { WebPageProps } from './webPage';

// A browser does not report where a frame navigates, but the sandbox keeps it from replacing the
// whole page.
const ALLOWED = 'allow-scripts allow-same-origin allow-presentation';

/** The web implementation. The browser sends the referrer itself. */
export function WebPage({ url, title, onFail, style }: WebPageProps) {
  // A browser does not report that a frame could not be loaded, either.
  useEffect(() => {
    if (!navigator.onLine) onFail();
  }, [onFail]);
  return (
    <View style={style}>
      <iframe
        allow="autoplay; encrypted-media; fullscreen"
        sandbox={ALLOWED}
        src={url}
        style={{ flex: 1, border: 0 }}
        title={title}
      />
    </View>
  );
}
