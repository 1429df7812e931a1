import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { defaultSystemAvatarUrl } from '@/runtime/media/systemAvatars';

interface AvatarProps {
  uri: string | null | undefined;
  /** Selects the default picture of a user without one. */
  userId?: string | null | undefined;
  size?: number | undefined;
}

/** A user's round picture. It has no label, because the name is always next to it. */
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
