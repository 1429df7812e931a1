import { View } from 'react-native';

import type { VideoPlayerProps } from './playableVideo';

/** A browser tries the sources in turn by itself. */
export function VideoPlayer({ sources }: VideoPlayerProps) {
  return (
    <View style={{ flex: 1 }}>
      <video autoPlay controls playsInline style={{ width: '100%', height: '100%' }}>
        {sources.map(({ uri }) => (
          <source key={uri} src={uri} />
        ))}
      </video>
    </View>
  );
}
