import { oneOf } from '../../../../src/domain/fields';
import type { AddRoutes } from '../../../backendContext';
import { type JsonRecord, text } from '../../../core/json';
import { refusal } from '../../../core/Refusal';
import { iso } from '../../../core/time';
import { type Coach, INTRO_SLOT, type Medium } from '../../../data/coaches/coach';
import { mediaOf } from '../../../data/coaches/coachFiles';
import { jsonBody } from '../../../hosted/call';
import type { Files } from '../../../hosted/Files';
import {
  addressOf,
  putMedium,
  removeMedium,
  reorderPhotos,
  setAvatar,
} from '../../../rules/coaches/media';
import { publish } from '../../../rules/publishFile';
import { respond } from '../../responses';
import { COACH_API, requireCoachAccount } from '../coachAccount';
import { ownUpload } from './uploads';
import { normalizedVideo } from './videoLinks';

const PHOTO_SLOTS = [1, 2, 3, 4, 5];

export const mediumView = (medium: Medium, files: Files) => ({
  id: medium.id,
  video_type: medium.slot === INTRO_SLOT ? 'intro' : `gallery_${medium.slot}`,
  source_type: medium.source,
  source_url: medium.location,
  url: addressOf(medium, files),
  review_status: medium.review,
  updated_at: iso(medium.updatedAt),
});

/** A coach's avatar, lesson photos and intro video. */
export const coachMedia: AddRoutes = ({ web, state, files }) => {
  const path = `${COACH_API}/profile/media`;

  function attach(coach: Coach, body: JsonRecord) {
    const upload = ownUpload(state, coach, body.sessionId);
    const file = files.get(upload.path);
    if (!file || upload.status !== 'confirmed' || upload.kind === 'certificate') {
      throw refusal(409, 'ASSET_NOT_ATTACHABLE');
    }
    if (upload.kind === 'avatar') {
      upload.status = 'attached';
      setAvatar(state, coach, publish(files, 'avatars', file));
      return { publicUrl: coach.avatarUrl };
    }
    const slot = oneOf(PHOTO_SLOTS, body.slot);
    if (!slot) throw refusal(400, 'INVALID_GALLERY_SLOT');
    const photo = putMedium(state, coach, { slot, source: 'upload', location: upload.path });
    upload.status = 'attached';
    return { media: mediumView(photo, files) };
  }

  web.post(path, async (call) => {
    const coach = requireCoachAccount(state, call);
    const body = await jsonBody(call);
    if ('validateIntroVideoUrl' in body) {
      return respond({ normalizedUrl: normalizedVideo(body.validateIntroVideoUrl).location });
    }
    if ('introVideoUrl' in body) {
      const video = { slot: INTRO_SLOT, ...normalizedVideo(body.introVideoUrl) };
      return respond({ normalizedUrl: putMedium(state, coach, video).location });
    }
    if ('systemAvatarId' in body) {
      const id = text(body.systemAvatarId);
      if (!/^skier-0[1-6]$/.test(id)) throw refusal(400, 'INVALID_SYSTEM_AVATAR');
      setAvatar(state, coach, `/img/avatars/${id}.svg`);
      return respond({ publicUrl: coach.avatarUrl });
    }
    return respond(attach(coach, body));
  });

  web.patch(path, async (call) => {
    const coach = requireCoachAccount(state, call);
    const { orderedIds } = await jsonBody(call);
    reorderPhotos(coach, Array.isArray(orderedIds) ? orderedIds : []);
    return respond();
  });

  web.delete(`${path}/:id`, (call) => {
    const coach = requireCoachAccount(state, call);
    const medium = mediaOf(coach).find(({ id }) => id === call.req.param('id'));
    if (!medium) throw refusal(404, 'MEDIA_NOT_FOUND');
    removeMedium(coach, medium);
    return respond();
  });
};
