import { Avatar } from '@/ui/content/Avatar';
import { IconDisc } from '@/ui/content/IconDisc';

export const systemAvatarIdOf = (url: string | null) =>
  /\/(skier-0[1-6])\.(?:svg|png)(?:\?|$)/.exec(url ?? '')?.[1];

/**
 * Shows a placeholder for a missing picture, where the rest of the app would show a default avatar.
 */
export function CoachAvatar({ url }: { url: string | null }) {
  return url ? <Avatar size={72} uri={url} /> : <IconDisc icon="person" size={72} />;
}
