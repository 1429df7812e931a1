/*
 * Tests the upload of a coach asset from the size lookup to the confirmation, and how error codes
 * become failure kinds and messages. File access and the web API are mocked, while the network
 * runtime is the real one, so a test that changes it has to change it back. Each test starts with
 * mocks that let the upload succeed and then overrides the step that it wants to fail.
 */
import { files } from '@/platform/files/files';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { fetchWebApi } from '@/runtime/network/webApiClient';
import { inEnglish } from '@/testing/testTexts';

import { classifyCertificateUploadFailure } from './certificates/certificateFailure';
import { uploadCoachAsset } from './coachAssetApi';
import { coachUploadErrorMessage } from './coachUploadErrorMessage';

jest.mock('@/platform/files/files', () => ({ files: { info: jest.fn(), upload: jest.fn() } }));
jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));

const FILE = {
  uri: 'file:///a.png',
  fileName: 'a.png',
  mimeType: 'image/png',
  byteSize: 1,
  assetType: 'gallery',
} as const;
const { info, upload } = jest.mocked(files);
const api = jest.mocked(fetchWebApi);
/**
 * The body of the first API call, which is the request for an upload URL. This relies on the reset
 * in beforeEach, without which the first call would come from an earlier test.
 */
const announced = () => JSON.parse(String(api.mock.calls[0]?.[1]?.body));

beforeEach(() => {
  const data = { id: 'a/b', signedUrl: 'https://storage.example/a', path: 'p' };
  // Both the request for the URL and the confirmation get this same answer.
  api.mockReset().mockResolvedValue({ ok: true, data: { ok: true, data } });
  info.mockResolvedValue({ isFolder: false, size: 900 });
  upload.mockResolvedValue(200);
});

test('requests an upload with the real file size, uploads the file and confirms it', async () => {
  const onProgress = jest.fn();
  expect(await uploadCoachAsset(FILE, onProgress)).toEqual({
    ok: true,
    data: { id: 'a/b', path: 'p' },
  });
  // The size of 1 in FILE counts as unknown, so the 900 reported by the file lookup is sent
  // instead.
  expect(announced()).toEqual({ ...FILE, byteSize: 900 });
  expect(api.mock.lastCall?.[0]).toMatch(/assets\/a%2Fb$/);
  // The mocked upload reports no progress, so this 1 comes from the confirmed upload itself.
  expect(onProgress).toHaveBeenLastCalledWith(1);
});

test('uses the given size if the real one cannot be read', async () => {
  info.mockRejectedValue(new Error('denied'));
  expect((await uploadCoachAsset(FILE)).ok).toBe(true);
  expect(announced().byteSize).toBe(1);
});

test('distinguishes a rejected upload, a lost connection, a missing file and a cancelled upload', async () => {
  upload.mockResolvedValue(403);
  expect(await uploadCoachAsset(FILE)).toMatchObject({ error: 'UPLOAD_HTTP_403', status: 403 });
  // The upload keeps rejecting from here on. The file lookup alone decides between a lost
  // connection, while it still finds the file, and a missing file, once it returns null.
  upload.mockRejectedValue(new Error('no response'));
  expect(await uploadCoachAsset(FILE)).toMatchObject({ error: 'UPLOAD_HTTP_0' });
  info.mockResolvedValue(null);
  expect(await uploadCoachAsset(FILE)).toMatchObject({ error: 'LOCAL_FILE_MISSING' });
  const handle = new AbortController();
  // Aborts while the upload is running and then rejects. The lookup still returns null, so this
  // also shows that a cancellation takes precedence over a missing file.
  upload.mockImplementation(async () => Promise.reject(new Error(String(handle.abort()))));
  expect(await uploadCoachAsset(FILE, undefined, handle.signal)).toMatchObject({
    error: 'UPLOAD_CANCELLED',
  });
});

test('sends no request until the app is in the foreground', async () => {
  mobileNetworkRuntime.setForeground(false);
  const result = uploadCoachAsset(FILE);
  // Gives the upload time to reach its first request. Without this wait, the next check would pass
  // even if nothing held the request back.
  await new Promise(setImmediate);
  expect(api).not.toHaveBeenCalled();
  // Releases the waiting upload and also restores the shared runtime for the tests that follow.
  mobileNetworkRuntime.setForeground(true);
  expect((await result).ok).toBe(true);
});

// The limits are in bytes: 5242880 is 5 times 1048576 and reads as 5 MB, while 50000 is less than
// 0.05 MB and must still read as 0.1, not as 0. A limit of 0 gives a text without a number.
test.each([
  [' asset too large ', 5_242_880, 'too_large', 'limit is 5 MB'],
  ['PAYLOAD_TOO_LARGE', 50_000, 'too_large', 'limit is 0.1 MB'],
  ['ASSET_TOO_LARGE', 0, 'too_large', 'exceeds the upload limit'],
  ['UNSUPPORTED_MEDIA_TYPE', 0, 'format', 'not supported'],
  ['UPLOAD_HTTP_413', 1, 'server', 'Upload failed'],
  ['UPLOAD_HTTP_0', 1, 'network', 'Upload failed'],
  ['network_aborted', 1, 'network', 'Upload failed'],
  ['No such file', 1, 'local_file', 'could not be processed'],
  ['', 1, 'server', 'could not be processed'],
])('classifies "%s" with a limit of %d as a "%s" failure', (code, maxBytes, kind, text) => {
  expect(classifyCertificateUploadFailure(code)).toBe(kind);
  expect(coachUploadErrorMessage(code, inEnglish, maxBytes)).toContain(text);
});
