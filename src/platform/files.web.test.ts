/*
 * Tests the browser's file system against an in-memory cache. Each test gets an empty cache and a
 * newly loaded module, so neither stored files nor remembered object URLs pass from one test to
 * the next. The cases cover folders, moving, removal, downloads and viewable addresses.
 */
import type { DeviceFiles } from './filesContract';

/** As much of the browser's cache storage as the files need. */
class FakeCache {
  /**
   * Keyed by the request's URL, so a second `put` replaces the entry as in a real cache. The
   * request is kept too, because its headers carry details of the file.
   */
  private readonly entries = new Map<string, { request: Request; response: Response }>();

  async keys(url?: string) {
    const all = [...this.entries.values()].map(({ request }) => request);
    return url ? all.filter((request) => request.url === url) : all;
  }
  /**
   * A response's body can be read only once, so each match hands out a copy and the stored one
   * stays readable.
   */
  match = async (url: string) => this.entries.get(url)?.response.clone();
  put = async (request: Request, response: Response) => {
    this.entries.set(request.url, { request, response });
  };
  delete = async (url: string) => this.entries.delete(url);
}

let files: DeviceFiles;

// The fake must be in place before the module is loaded, because code that runs on loading may
// already look for `caches`.
beforeEach(() => {
  const cache = new FakeCache();
  Object.assign(globalThis, { caches: { open: async () => cache } });
  jest.isolateModules(() => {
    ({ files } = jest.requireActual<{ files: DeviceFiles }>('./files.web'));
  });
});

const FOLDER = 'file:///cache/pictures/small/';

test('files live in folders that were made for them', async () => {
  await expect(files.writeText(`${FOLDER}a.txt`, 'snow')).rejects.toThrow('folder');
  await files.createFolder(FOLDER);
  await files.writeText(`${FOLDER}a.txt`, 'snow 雪');
  await files.writeBase64(`${FOLDER}b.bin`, 'AQID');

  // The size counts UTF-8 bytes, not characters: "snow " takes 5 and "雪" takes 3, which makes 8.
  expect(await files.info(`${FOLDER}a.txt`)).toEqual({ isFolder: false, size: 8 });
  // This folder was created along with the one inside it, and it is found without a slash at the
  // end.
  expect(await files.info('file:///cache/pictures')).toEqual({ isFolder: true, size: 0 });
  expect(await files.info(`${FOLDER}c.txt`)).toBeNull();
  expect(await files.readText(`${FOLDER}a.txt`)).toBe('snow 雪');
  // Only direct children are listed, so the files inside "small" do not appear here.
  expect(await files.list('file:///cache/pictures/')).toMatchObject([
    { name: 'small', uri: FOLDER, isFolder: true },
  ]);
  const listed = await files.list(FOLDER);
  expect(listed.map(({ name }) => name)).toEqual(['a.txt', 'b.bin']);
  expect(listed[0]?.modifiedAt).toBeGreaterThan(Date.now() - 10_000);
});

test('moves over an existing file and deletes a folder with all it holds', async () => {
  await files.createFolder(FOLDER);
  await files.writeText(`${FOLDER}old`, 'old');
  await files.writeText(`${FOLDER}new`, 'new');
  await files.move(`${FOLDER}new`, `${FOLDER}old`);
  expect(await files.readText(`${FOLDER}old`)).toBe('new');
  expect(await files.info(`${FOLDER}new`)).toBeNull();

  await files.remove('file:///cache/pictures/');
  // Removing what is already gone must not fail.
  await files.remove('file:///cache/pictures/');
  expect(await files.info(`${FOLDER}old`)).toBeNull();
  expect(await files.info(FOLDER)).toBeNull();
});

test('a download that was refused leaves no file', async () => {
  const answer = jest.spyOn(globalThis, 'fetch');
  // `fetch` resolves even for a 404, so the refusal has to be noticed from the status.
  answer.mockResolvedValueOnce(new Response('no', { status: 404 }));
  await expect(files.download('https://x.example/a', 'file:///cache/a')).rejects.toThrow('404');
  expect(await files.info('file:///cache/a')).toBeNull();

  answer.mockResolvedValueOnce(new Response('yes'));
  await files.download('https://x.example/a', 'file:///cache/a');
  expect(await files.readText('file:///cache/a')).toBe('yes');
  answer.mockRestore();
});

test('a file keeps one viewable address until it changes', async () => {
  const uri = 'file:///cache/a';
  let made = 0;
  jest.spyOn(URL, 'createObjectURL').mockImplementation(() => `blob:${++made}`);
  jest.spyOn(URL, 'revokeObjectURL').mockImplementation(() => undefined);
  await files.writeText(uri, 'one');
  // Both calls start before either has an address, so they must share one pending result instead
  // of making two.
  const [first, again] = await Promise.all([files.viewableUri(uri), files.viewableUri(uri)]);
  expect([first, again]).toEqual(['blob:1', 'blob:1']);
  await files.writeText(uri, 'two');
  expect(await files.viewableUri(uri)).toBe('blob:2');
  // The old address is released once the content has changed, since it would keep the old bytes in
  // memory.
  expect(URL.revokeObjectURL).toHaveBeenCalledWith('blob:1');
  await expect(files.viewableUri('file:///cache/missing')).rejects.toThrow('no file');
  expect(await files.viewableUri('https://x.example/a.png')).toBe('https://x.example/a.png');
});
