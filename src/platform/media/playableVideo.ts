import type { VideoSource } from 'expo-video';

/** One source that a video can be played from. */
export type PlayableVideo = Exclude<VideoSource, string | number | null> & { uri: string };

export interface VideoPlayerProps {
  /** The best source first. Pass the same array on every render. */
  sources: readonly PlayableVideo[];
}
