import { Avatar } from '@/ui/content/Avatar';
import { IconDisc } from '@/ui/content/IconDisc';

export const systemAvatarIdOf = (url: string | null) =>
  /\/(skier-0[1-6])\.(?:svg|png)(?:\?|$)/.exec(url ?? '')?.[1];

/** Shows that there is no picture yet, where the rest of the app would choose one. */
export function CoachAvatar({ url }: { url: string | null }) {
  return url ? <Avatar size={72} uri={url} /> : <IconDisc icon="person" size={72} />;
}
