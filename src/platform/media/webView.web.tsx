import { useEffect } from 'react';
import { View } from 'react-native';

import type { WebPageProps } from './webPage';

// A browser tells nobody where a frame goes, but keeps it from leaving its place.
const ALLOWED = 'allow-scripts allow-same-origin allow-presentation';

/** The browser itself names the app as the page that it stands on. */
export function WebPage({ url, title, onFail, style }: WebPageProps) {
  // Nor does it tell that a frame could not be loaded.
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
