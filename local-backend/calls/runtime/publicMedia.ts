/*
 * Serves public files by name and lets the query choose a display size for SVG drawings. Unknown
 * names are refused with 404.
 */
import type { AddRoutes } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import type { StoredFile } from '../../core/storedFile';
import { PUBLIC_MEDIA_PATH, publicMediaFile } from '../../data/publicMedia';

const VARIANT_WIDTHS = new Map([
  ['avatar', 96],
  ['thumbnail', 480],
  ['hero', 1280],
]);

/** Sets the requested size on a drawing. Photos are returned as they were uploaded. */
function variantOf({ type, bytes }: StoredFile, variant = '', dpr = '1'): BodyInit {
  // An unknown or missing variant has no width, so the drawing is returned unchanged.
  const width = VARIANT_WIDTHS.get(variant);
  if (type !== 'image/svg+xml' || !width) return bytes;
  const drawing = new TextDecoder().decode(bytes);
  // 'hero' with a `dpr` of 2 gives a width of 2560. Only the opening tag is changed, since
  // `replace` stops after the first match.
  return drawing.replace('<svg ', `<svg width="${width * Number(dpr)}" `);
}

export const publicMedia: AddRoutes = ({ web, files }) => {
  web.get(`${PUBLIC_MEDIA_PATH}:name{.+}`, (call) => {
    const file = files.get(publicMediaFile(call.req.param('name')));
    if (!file) throw refusal(404, 'not_found');
    const { variant, dpr } = call.req.query();
    const headers = {
      'content-type': file.type,
      'cache-control': 'public, max-age=31536000, immutable',
    };
    return new Response(variantOf(file, variant, dpr), { headers });
  });
};
