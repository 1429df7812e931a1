import { randomUUID } from 'node:crypto';

import { oneOf } from '../../../../src/domain/fields';
import type { AddRoutes } from '../../../backendContext';
import { text } from '../../../core/json';
import { refusal } from '../../../core/Refusal';
import type { State } from '../../../core/State';
import type { Coach } from '../../../data/coaches/coach';
import { uploadPath } from '../../../data/coaches/coachFiles';
import { certificatePath, type Upload, UPLOAD_RULES, uploads } from '../../../data/coaches/uploads';
import { jsonBody } from '../../../hosted/call';
import { respond } from '../../responses';
import { COACH_API, requireCoachAccount } from '../coachAccount';

const KINDS = ['certificate', 'avatar', 'gallery'] as const;

/** Recognises the file type by the first bytes, because the declared type may be wrong. */
function realTypeOf(bytes: Uint8Array): string | undefined {
  const start = Buffer.from(bytes.subarray(0, 12)).toString('latin1');
  if (start.startsWith('\xff\xd8\xff')) return 'image/jpeg';
  if (start.startsWith('\x89PNG\r\n\x1a\n')) return 'image/png';
  return start.startsWith('RIFF') && start.endsWith('WEBP') ? 'image/webp' : undefined;
}

/** Returns a coach's own upload. For anybody else it does not exist. */
export function ownUpload(state: State, coach: Coach, id: unknown): Upload {
  const upload = uploads(state).get(text(id));
  if (upload?.coachId !== coach.id) throw refusal(404, 'ASSET_NOT_FOUND');
  return upload;
}

/**
 * The app requests an upload URL, sends the file to the storage, and then confirms it. The file is
 * checked when it is confirmed.
 */
export const coachUploads: AddRoutes = ({ web, state, files }) => {
  const root = `${COACH_API}/onboarding/assets`;

  web.post(`${root}/presign`, async (call) => {
    const coach = requireCoachAccount(state, call);
    const body = await jsonBody(call);
    const kind = oneOf(KINDS, body.assetType);
    const mimeType = text(body.mimeType);
    if (!kind || !UPLOAD_RULES[kind].types.includes(mimeType)) {
      throw refusal(415, 'ASSET_TYPE_INVALID');
    }
    if (Number(body.byteSize) > UPLOAD_RULES[kind].maxBytes) throw refusal(413, 'ASSET_TOO_LARGE');
    const id = randomUUID();
    const name = `${id}.${mimeType.replace('image/', '')}`;
    const path = kind === 'certificate' ? certificatePath(coach.id, name) : uploadPath(coach, name);
    uploads(state).set(id, {
      id,
      coachId: coach.id,
      kind,
      mimeType,
      path,
      status: 'announced',
      wasSubmitted: false,
    });
    return respond({ id, signedUrl: new URL(call.req.url).origin + files.uploadPath(path) });
  });

  web.post(`${root}/:id`, (call) => {
    const upload = ownUpload(state, requireCoachAccount(state, call), call.req.param('id'));
    const { id, kind, mimeType, path } = upload;
    const bytes = files.get(path)?.bytes;
    if (!bytes) throw refusal(409, 'ASSET_NOT_UPLOADED');
    if (bytes.length > UPLOAD_RULES[kind].maxBytes) throw refusal(413, 'ASSET_TOO_LARGE');
    if (realTypeOf(bytes) !== mimeType) throw refusal(415, 'ASSET_TYPE_INVALID');
    // Store the checked type, and not the one that the upload declared.
    files.put(path, { type: mimeType, bytes });
    if (upload.status === 'announced') upload.status = 'confirmed';
    return respond({ id, path });
  });
};
