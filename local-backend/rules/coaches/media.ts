import { randomUUID } from 'node:crypto';

import { refusal } from '../../core/refusal';
import type { State } from '../../core/state';
import { type Coach, INTRO_SLOT, type Medium } from '../../data/coaches/coach';
import { mediaOf } from '../../data/coaches/coachFiles';
import { findUser } from '../../data/users';
import type { Files } from '../../hosted/files';

export const addressOf = ({ source, location }: Medium, files: Files): string =>
  source === 'upload' ? files.readUrl(location) : location;

export function removeMedium(coach: Coach, medium: Medium): void {
  if (medium.review === 'pending') throw refusal(409, 'ASSET_DELETE_RESTRICTED');
  coach.media = mediaOf(coach).filter((other) => other !== medium);
}

/** Publishes a photo or a video, in the place of whatever its slot held. */
export function putMedium(
  state: State,
  coach: Coach,
  given: Pick<Medium, 'slot' | 'source' | 'location'>,
): Medium {
  const replaced = mediaOf(coach).find(({ slot }) => slot === given.slot);
  if (replaced) removeMedium(coach, replaced);
  const medium: Medium = { ...given, id: randomUUID(), review: 'approved', updatedAt: state.now() };
  mediaOf(coach).push(medium);
  return medium;
}

/** The photos trade their slots. The order has to name each of them once. */
export function reorderPhotos(coach: Coach, orderedIds: unknown[]): void {
  const photos = mediaOf(coach).filter(({ slot }) => slot !== INTRO_SLOT);
  if (orderedIds.length !== photos.length || !photos.every(({ id }) => orderedIds.includes(id))) {
    throw refusal(409, 'MEDIA_ORDER_INVALID');
  }
  const slots = photos.map(({ slot }) => slot);
  for (const photo of photos) photo.slot = slots[orderedIds.indexOf(photo.id)] ?? photo.slot;
}

/** A coach has one face, on the public page as in messages. */
export function setAvatar(state: State, coach: Coach, url: string): void {
  coach.avatarUrl = url;
  const user = findUser(state, coach.id);
  if (user) user.avatar_url = url;
}
