/*
 * Tests downloads and viewable URIs of the browser's file system. The module is loaded once and
 * shared by the tests, so what they store has to be removed after each.
 */
import '@/testing/cacheStorage';

import { files } from './files.web';

// Clears all files below the cache root and forgets their object URLs. The root itself needs no
// entry, so the next test can write there at once.
afterEach(() => files.remove('file:///cache/'));

test('a refused download creates no file', async () => {
  const fetchMock = jest.spyOn(globalThis, 'fetch');
  fetchMock.mockResolvedValueOnce(new Response('no', { status: 404 }));
  await expect(files.download('https://x.example/a', 'file:///cache/a')).rejects.toThrow('404');
  expect(await files.info('file:///cache/a')).toBeNull();

  fetchMock.mockResolvedValueOnce(new Response('yes'));
  await files.download('https://x.example/a', 'file:///cache/a');
  expect(await files.readText('file:///cache/a')).toBe('yes');
  fetchMock.mockRestore();
});

test('a file keeps the same viewable URI until it changes', async () => {
  const uri = 'file:///cache/a';
  const revoke = jest.spyOn(URL, 'revokeObjectURL');
  await files.writeText(uri, 'one');
  // The second call comes while the first is still reading, so this also covers sharing a pending
  // URL.
  const [first, again] = await Promise.all([files.viewableUri(uri), files.viewableUri(uri)]);
  expect(first).toMatch(/^blob:/);
  expect(again).toBe(first);
  await files.writeText(uri, 'two');
  expect(await files.viewableUri(uri)).not.toBe(first);
  expect(revoke).toHaveBeenCalledWith(first);
  await expect(files.viewableUri('file:///cache/missing')).rejects.toThrow('no file');
  expect(await files.viewableUri('https://x.example/a.png')).toBe('https://x.example/a.png');
});
