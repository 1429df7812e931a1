import { randomUUID } from 'node:crypto';

import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import { type Coach, INTRO_SLOT, type Medium } from '../../data/coaches/coach';
import { mediaOf } from '../../data/coaches/coachFiles';
import { findUser } from '../../data/users';
import type { Files } from '../../hosted/Files';

export const addressOf = ({ source, location }: Medium, files: Files): string =>
  source === 'upload' ? files.readUrl(location) : location;

export function removeMedium(coach: Coach, medium: Medium): void {
  if (medium.review === 'pending') throw refusal(409, 'ASSET_DELETE_RESTRICTED');
  coach.media = mediaOf(coach).filter((other) => other !== medium);
}

/** Adds a photo or a video. It replaces any other in the same slot. */
export function putMedium(
  state: State,
  coach: Coach,
  media: Pick<Medium, 'slot' | 'source' | 'location'>,
): Medium {
  const replaced = mediaOf(coach).find(({ slot }) => slot === media.slot);
  if (replaced) removeMedium(coach, replaced);
  const medium: Medium = { ...media, id: randomUUID(), review: 'approved', updatedAt: state.now() };
  mediaOf(coach).push(medium);
  return medium;
}

/** Reorders the photos. The list must contain the id of each photo once. */
export function reorderPhotos(coach: Coach, orderedIds: unknown[]): void {
  const photos = mediaOf(coach).filter(({ slot }) => slot !== INTRO_SLOT);
  if (orderedIds.length !== photos.length || !photos.every(({ id }) => orderedIds.includes(id))) {
    throw refusal(409, 'MEDIA_ORDER_INVALID');
  }
  const slots = photos.map(({ slot }) => slot);
  for (const photo of photos) photo.slot = slots[orderedIds.indexOf(photo.id)] ?? photo.slot;
}

/** Sets the coach's picture, which is the same on the public page and in messages. */
export function setAvatar(state: State, coach: Coach, url: string): void {
  coach.avatarUrl = url;
  const user = findUser(state, coach.id);
  if (user) user.avatar_url = url;
}
