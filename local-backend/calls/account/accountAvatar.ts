import { randomUUID } from 'node:crypto';

import type { AddRoutes } from '../../backendContext';
import { text } from '../../core/json';
import { refusal } from '../../core/Refusal';
import { PHOTO_TYPES, type StoredFile } from '../../core/storedFile';
import { jsonBody, requireAccount, type Call } from '../../hosted/call';
import { publish } from '../../rules/publishFile';
import { respond } from '../responses';

const MAX_INLINE_BYTES = 2_097_152;
const MAX_BYTES = 10_485_760;

/** Uploads profile pictures: small ones within the request, larger ones as a separate file. */
export const accountAvatar: AddRoutes = ({ web, files, origin }) => {
  const root = '/api/mobile/account/avatar';
  const place = (call: Call, id: string) => `avatar-uploads/${requireAccount(call).id}/${id}`;

  function published(file: StoredFile): Response {
    if (file.bytes.length === 0) throw refusal(400, 'AVATAR_FILE_INVALID');
    return respond({ publicUrl: origin() + publish(files, 'avatars', file) });
  }

  web.post(root, async (call) => {
    requireAccount(call);
    const bytes = new Uint8Array(Buffer.from(text((await jsonBody(call)).base64), 'base64'));
    if (bytes.length > MAX_INLINE_BYTES) throw refusal(413, 'AVATAR_TOO_LARGE');
    return published({ type: 'image/jpeg', bytes });
  });

  web.post(`${root}/presign`, async (call) => {
    const { mimeType, byteSize } = await jsonBody(call);
    if (!PHOTO_TYPES.includes(text(mimeType))) throw refusal(400, 'AVATAR_UNSUPPORTED_CONTENT');
    if (!(Number(byteSize) <= MAX_BYTES)) throw refusal(413, 'AVATAR_TOO_LARGE');
    const id = randomUUID();
    const signedUrl = new URL(files.uploadPath(place(call, id)), call.req.url).href;
    return respond({ id, signedUrl });
  });

  web.post(`${root}/:id`, (call) => {
    const file = files.get(place(call, call.req.param('id')));
    if (!file) throw refusal(404, 'AVATAR_NOT_UPLOADED');
    return published(file);
  });
};
