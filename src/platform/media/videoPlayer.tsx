import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useState } from 'react';

import type { VideoPlayerProps } from './playableVideo';

/** Plays a video at once, from the first place that it can be played from. */
export function VideoPlayer({ sources }: VideoPlayerProps) {
  // A player that is created with another source starts over by itself, so it is given none.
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
      // The player reports it as its status, too.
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
