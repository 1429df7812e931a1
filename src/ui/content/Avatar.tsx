import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { defaultSystemAvatarUrl } from '@/runtime/media/systemAvatars';

interface AvatarProps {
  uri: string | null | undefined;
  /** Decides on the picture of somebody who has none. */
  userId?: string | null | undefined;
  size?: number | undefined;
}

/** A person's round picture. It is decoration: the name stands beside it. */
export function Avatar({ uri, userId, size = 44 }: AvatarProps) {
  return (
    <OptimizedMediaImage
      accessibilityLabel=""
      style={{ width: size, height: size, borderRadius: size / 2 }}
      uri={uri || defaultSystemAvatarUrl(userId ?? '')}
      variant="avatar"
    />
  );
}
