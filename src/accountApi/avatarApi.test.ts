import { files } from '@/platform/files/files';
import { getSupabase } from '@/runtime/backend/supabaseClient';

import { uploadAccountAvatar } from './avatarApi';
import { callAccountRecord } from './callAccountApi';

jest.mock('@/runtime/backend/supabaseClient', () => ({
  getSupabase: jest.fn(),
}));
jest.mock('./callAccountApi', () => ({ callAccountRecord: jest.fn() }));

const MAX_INLINE = 2_097_152;
const PUBLISHED = { ok: true, publicUrl: 'https://media/avatar.jpg' };

/** Returns Base64 text that decodes to the given number of bytes. */
function base64Of(byteSize: number): string {
  const padding = (3 - (byteSize % 3)) % 3;
  return 'A'.repeat(((byteSize + padding) / 3) * 4 - padding) + '='.repeat(padding);
}

const server = jest.mocked(callAccountRecord);
const sentPaths = () => server.mock.calls.map(([, path]) => path);
let upload: jest.SpyInstance;

beforeEach(() => {
  const auth = { getUser: async () => ({ data: { user: { id: 'user' } } }) };
  jest.mocked(getSupabase).mockReturnValue({ auth } as unknown as ReturnType<typeof getSupabase>);
  server.mockReset().mockImplementation(async (_read, path) => ({
    ok: true,
    data: path.endsWith('presign')
      ? { id: 'up/1', signedUrl: 'https://storage/put' }
      : { publicUrl: PUBLISHED.publicUrl },
  }));
  upload = jest.spyOn(files, 'upload').mockResolvedValue(200);
});
afterEach(() => jest.restoreAllMocks());

const OWN_FILE = ['/api/mobile/account/avatar/presign', '/api/mobile/account/avatar/up%2F1'];

test('a picture of the greatest inline size is sent as text, one byte more as a file', async () => {
  const remove = jest.spyOn(files, 'remove');
  const asset = { uri: 'file:///picked.gif', mimeType: 'image/gif' };
  expect(await uploadAccountAvatar({ ...asset, base64: base64Of(MAX_INLINE) })).toEqual(PUBLISHED);
  expect(sentPaths()).toEqual(['/api/mobile/account/avatar']);

  server.mockClear();
  const larger = base64Of(MAX_INLINE + 1);
  expect(await uploadAccountAvatar({ ...asset, base64: larger })).toEqual(PUBLISHED);
  expect(sentPaths()).toEqual(OWN_FILE);
  expect(server.mock.calls[0]?.[2]?.body).toEqual({
    fileName: 'avatar.jpg',
    mimeType: 'image/jpeg',
    byteSize: MAX_INLINE + 1,
  });
  const [{ uri, headers }] = upload.mock.lastCall ?? [];
  expect(headers).toEqual({ 'Content-Type': 'image/jpeg', 'x-upsert': 'false' });
  expect(remove).toHaveBeenCalledWith(uri);
  expect(await files.info(uri)).toBeNull();
});

test('a picture too large for the server to take as text is sent as a file', async () => {
  server.mockResolvedValueOnce({ ok: false, status: 413, error: 'request_failed' });
  expect(await uploadAccountAvatar({ uri: '', base64: 'QUJD' })).toEqual(PUBLISHED);
  expect(sentPaths()).toEqual(['/api/mobile/account/avatar', ...OWN_FILE]);
});

const png = { uri: 'file:///picked.png', mimeType: 'IMAGE/PNG' };

test.each([
  ['AVATAR_FILE_INVALID', { uri: '', base64: 'QUJDR' }],
  ['AVATAR_TOO_LARGE', { uri: '', base64: base64Of(10_485_761) }],
  ['AVATAR_FILE_MISSING', png, null],
  ['AVATAR_FILE_INVALID', png, 0],
  ['AVATAR_TOO_LARGE', png, 10_485_761],
  ['AVATAR_UNSUPPORTED_CONTENT', { ...png, mimeType: 'image/gif' }, 5],
])('refuses with %s before anything is sent', async (error, asset, size = null) => {
  const info = size === null ? null : { isFolder: false, size };
  jest.spyOn(files, 'info').mockResolvedValue(info);
  expect(await uploadAccountAvatar(asset)).toEqual({ ok: false, error });
  expect(server).not.toHaveBeenCalled();
});

test('reports the step at which an upload failed', async () => {
  jest.spyOn(files, 'info').mockResolvedValue({ isFolder: false, size: 5 });
  upload.mockResolvedValueOnce(403).mockRejectedValueOnce(new Error('offline'));
  const errors = [];
  for (let step = 0; step < 3; step += 1) {
    if (step === 2) server.mockResolvedValue({ ok: true, data: {} });
    errors.push(await uploadAccountAvatar(png));
  }
  expect(errors).toEqual(
    ['AVATAR_UPLOAD_HTTP_403', 'AVATAR_UPLOAD_HTTP_0', 'AVATAR_PUBLICATION_EMPTY'].map((error) => ({
      ok: false,
      error,
    })),
  );
});
