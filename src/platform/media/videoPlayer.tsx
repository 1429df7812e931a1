import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useState } from 'react';

import type { VideoPlayerProps } from './playableVideo';

/** Plays a video automatically, from the first source that works. */
export function VideoPlayer({ sources }: VideoPlayerProps) {
  // `useVideoPlayer` creates a new player for each source, so the source is set below.
  const player = useVideoPlayer(null, (created) => {
    created.loop = false;
  });
  const [index, setIndex] = useState(0);
  const source = sources[index];

  useEffect(() => {
    if (!source) return undefined;
    let isCurrent = true;
    player.replaceAsync(source).then(
      () => {
        if (isCurrent) player.play();
      },
      // The player also reports the failure with its status.
      () => undefined,
    );
    return () => {
      isCurrent = false;
    };
  }, [player, source]);

  useEventListener(player, 'statusChange', ({ status, error }) => {
    if (status === 'error' && error) setIndex((failed) => failed + 1);
  });

  return <VideoView player={player} style={{ flex: 1 }} />;
}
