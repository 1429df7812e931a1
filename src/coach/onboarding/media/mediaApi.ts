/*
 * Turns each change of a coach's media into one request to the same endpoint. POST adds or sets
 * something, and the fields of the body tell which; PATCH sends a new order and DELETE removes one
 * item. Saving requests carry `changes: 'coach'`, but the link check does not. Responses are
 * reduced to the few fields that callers use, or ignored.
 */
import { type Fields, fieldsOf, textOf } from '@/domain/fields';

import { COACH_API, ignoreResponse, writeCoachRecord } from '../../callCoachApi';
import { readCoachMediaItem } from '../../coachProfileApi';

const PATH = `${COACH_API}/profile/media`;

/**
 * `read` picks the result out of the response fields, so each caller of `post` gets its own result
 * type.
 */
const post = <Data>(read: (response: Fields) => Data, body: object) =>
  writeCoachRecord(read, PATH, { method: 'POST', body, changes: 'coach' });

/** Adds an uploaded file to the profile. The response contains no media item for an avatar. */
export function attachCoachMedia(sessionId: string, slot = 1) {
  return post(({ media }) => ({ media: media ? readCoachMediaItem(fieldsOf(media)) : undefined }), {
    sessionId,
    slot,
  });
}

export function selectCoachSystemAvatar(systemAvatarId: string) {
  return post(({ publicUrl }) => ({ publicUrl: textOf(publicUrl) }), { systemAvatarId });
}

/**
 * Falls back to the link that was sent if the response has no normalized one, so that a successful
 * result does not empty the caller's field.
 */
const readLink = (sent: string) => (response: Fields) => ({
  normalizedUrl: textOf(response.normalizedUrl) || sent,
});

export function saveCoachIntroVideoUrl(introVideoUrl: string) {
  return post(readLink(introVideoUrl), { introVideoUrl });
}

/**
 * Calls `writeCoachRecord` directly instead of `post`, because a check must not announce a change
 * of the coach's data.
 */
export function validateCoachIntroVideoUrl(url: string) {
  const body = { validateIntroVideoUrl: url };
  return writeCoachRecord(readLink(url), PATH, { method: 'POST', body });
}

export function deleteCoachMedia(id: string) {
  // Encoding keeps the id within one path segment: 'a/b' becomes 'a%2Fb'.
  const path = `${PATH}/${encodeURIComponent(id)}`;
  return writeCoachRecord(ignoreResponse, path, { method: 'DELETE', changes: 'coach' });
}

export function reorderCoachMedia(orderedIds: readonly string[]) {
  const body = { orderedIds };
  return writeCoachRecord(ignoreResponse, PATH, { method: 'PATCH', body, changes: 'coach' });
}

/** Returns the message for a rejected link, or undefined for other failures. */
export function linkRefusalText(code: string) {
  // The results are translation keys, which the caller still has to pass to `t`.
  if (code === 'INVALID_INTRO_VIDEO_URL') return 'coachLaunch.introVideoUrlInvalid';
  if (code === 'BILIBILI_SOURCE_MIGRATION_REQUIRED') return 'coachLaunch.bilibiliMigrationRequired';
  return undefined;
}
