import '@/testing/cacheStorage';

import { files as phoneFiles } from './files';
import type { DeviceFiles } from './filesContract';

const { files: browserFiles } = jest.requireActual<{ files: DeviceFiles }>('./files.web');

describe.each([
  ['phone', phoneFiles],
  ['browser', browserFiles],
])("the %s's files", (_device, files) => {
  const pictures = `${files.cacheFolder}pictures/`;
  const folder = `${pictures}small/`;

  afterEach(() => files.remove(pictures));

  test('need an existing folder', async () => {
    await expect(files.writeText(`${folder}a.txt`, 'snow')).rejects.toThrow();
    await expect(files.list(folder)).rejects.toThrow();
    await files.createFolder(folder);
    await files.createFolder(folder);
    await files.writeText(`${folder}a.txt`, 'snow 雪');
    await files.writeBase64(`${folder}b.bin`, 'AQID');

    expect(await files.info(`${folder}a.txt`)).toEqual({ isFolder: false, size: 8 });
    expect(await files.info(`${folder}b.bin`)).toEqual({ isFolder: false, size: 3 });
    expect(await files.info(folder)).toEqual({ isFolder: true, size: 0 });
    expect(await files.info(`${folder}c.txt`)).toBeNull();
    expect(await files.readText(`${folder}a.txt`)).toBe('snow 雪');
    expect(await files.list(pictures)).toMatchObject([
      { name: 'small', uri: expect.stringContaining('pictures/small'), isFolder: true },
    ]);
    expect(await files.list(folder)).toEqual([
      { name: 'a.txt', uri: `${folder}a.txt`, isFolder: false, modifiedAt: expect.any(Number) },
      { name: 'b.bin', uri: `${folder}b.bin`, isFolder: false, modifiedAt: expect.any(Number) },
    ]);
  });

  test('replace existing files when moved, and are deleted with their folder', async () => {
    await files.createFolder(folder);
    await files.writeText(`${folder}old`, 'old');
    await files.writeText(`${folder}new`, 'new');
    await files.move(`${folder}new`, `${folder}old`);
    expect(await files.readText(`${folder}old`)).toBe('new');
    expect(await files.info(`${folder}new`)).toBeNull();

    await files.remove(pictures);
    await files.remove(pictures);
    expect(await files.info(`${folder}old`)).toBeNull();
    expect(await files.info(folder)).toBeNull();
  });
});
