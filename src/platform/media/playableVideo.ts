import type { VideoSource } from 'expo-video';

/** One place that a video can be played from. */
export type PlayableVideo = Exclude<VideoSource, string | number | null> & { uri: string };

export interface VideoPlayerProps {
  /** The best place first. They must stay the same. */
  sources: readonly PlayableVideo[];
}
