/*
 * Serves stored public files by name and refuses unknown names with 404.
 */
import type { Family } from '../core/family';
import { refusal } from '../core/refusal';
import { PUBLIC_MEDIA_PATH, publicMediaFile } from '../data/publicMedia';

const publicMedia: Family = ({ web, files }) => {
  // The pattern `.+` also matches slashes, so a name can contain folders.
  web.get(`${PUBLIC_MEDIA_PATH}:name{.+}`, (call) => {
    const file = files.get(publicMediaFile(call.req.param('name')));
    if (!file) throw refusal(404, 'not_found');
    // Clients may keep a response for a year.
    const headers = {
      'content-type': file.type,
      'cache-control': 'public, max-age=31536000, immutable',
    };
    return new Response(file.bytes, { headers });
  });
};

export default publicMedia;
