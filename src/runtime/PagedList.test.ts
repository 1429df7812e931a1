import { PagedList, type ListPage } from './PagedList';

/** A list of letters, and the cursors that it requested. */
function listOf(...pages: (ListPage<string> | 'lost')[]) {
  const cursors: (string | undefined)[] = [];
  const list = new PagedList<string, ListPage<string>, 'lost'>({
    idOf: (letter) => letter,
    async load(cursor) {
      cursors.push(cursor);
      const page = pages.shift() ?? 'lost';
      return page === 'lost' ? { ok: false, error: page } : { ok: true, data: page };
    },
  });
  return { list, cursors, letters: () => list.state.read().items.join('') };
}

const page = (letters: string, nextCursor?: string) => ({ items: [...letters], nextCursor });

test('adds each entry once, and ends when the service repeats a cursor', async () => {
  const { list, cursors, letters } = listOf(page('ab', '1'), page('bc', '1'));
  await list.reload();
  expect(await list.loadMore()).toBe(true);
  expect(await list.loadMore()).toBe(true);
  expect(letters()).toBe('abc');
  expect(cursors).toEqual([undefined, '1']);
});

test('a failure changes nothing else, and the next request clears it', async () => {
  const { list, cursors, letters } = listOf(page('ab', '1'), 'lost', 'lost', page('cd'));
  await list.reload();
  expect([await list.loadMore(), await list.reload()]).toEqual([false, false]);
  expect(list.state.read()).toMatchObject({ error: 'lost', run: undefined });
  const next = list.loadMore();
  expect(list.state.read()).toMatchObject({ error: undefined, run: 'loadingMore' });
  expect(await next).toBe(true);
  expect(letters()).toBe('abcd');
  expect(cursors).toEqual([undefined, '1', undefined, '1']);
});

test('recovery loads the next page only if the user was waiting for it', async () => {
  const first = page('ab', '1');
  const { list, cursors, letters } = listOf(first, first, 'lost', first, page('cd', '2'), first);
  await list.reload();
  await list.recover();
  await list.loadMore();
  expect(letters()).toBe('ab');

  expect(await list.recover()).toBe(true);
  expect(letters()).toBe('abcd');
  await list.recover();
  expect(letters()).toBe('abcd');
  expect(cursors).toEqual([undefined, undefined, '1', undefined, '1', undefined]);
});

test('a new entry at the top leaves the later pages in place', async () => {
  const { list, cursors, letters } = listOf(
    page('bc', '1'),
    page('de', '2'),
    page('ab', '1'),
    page('xy', '9'),
  );
  await list.reload();
  await list.loadMore();
  await list.recover();
  expect(letters()).toBe('abcde');
  await list.recover();
  expect(letters()).toBe('xy');
  expect(cursors).toEqual([undefined, '1', undefined, undefined]);
});

test('entries below one that has moved up are not kept, and neither are those from the device', async () => {
  const pages = ['a1 b1 c1', 'd2 a1', 'c3 b4'].map((items) => ({
    items: items.split(' '),
    nextCursor: '1',
  }));
  const list = new PagedList<string, ListPage<string>, 'lost'>({
    idOf: ([letter = '']) => letter,
    placeOf: (item) => item,
    load: async () => ({ ok: true, data: pages.shift() ?? { items: [] } }),
  });
  const recover = async () => {
    await list.recover();
    return list.state.read().items.join(' ');
  };
  list.state.change({ items: ['c1', 'x1'] });
  expect(await recover()).toBe('a1 b1 c1');
  expect(await recover()).toBe('d2 a1 b1 c1');
  expect(await recover()).toBe('c3 b4');
});

test('a reload keeps unchanged entries and lists, so that their rows do not render again', async () => {
  const entry = (id: string, text = '') => ({ id, text });
  const pages = [
    [entry('a'), entry('b')],
    [entry('a'), entry('b')],
    [entry('b', 'new'), entry('a')],
  ];
  const list = new PagedList({
    idOf: ({ id }: ReturnType<typeof entry>) => id,
    load: async () => ({ ok: true, data: { items: pages.shift() ?? [] } }),
  });
  await list.reload();
  const { items: before } = list.state.read();
  await list.reload();
  expect(list.state.read().items).toBe(before);
  await list.reload();
  const { items } = list.state.read();
  expect(items).toEqual([entry('b', 'new'), entry('a')]);
  expect(items[1]).toBe(before[0]);
});

test('an empty list that reports its end loads only the first page', async () => {
  const { list, cursors } = listOf(page('ab', '1'), page('cd'));
  await Promise.all([list.reload(), list.loadMore()]);
  expect(cursors).toEqual([undefined]);
});

test.each(['recover', 'reload'] as const)(
  'scrolling to the end during a %s loads the next page afterwards',
  async (load) => {
    const { list, cursors, letters } = listOf(page('ab', '1'), page('cd'));
    list.state.change({ items: ['a', 'b'] });
    void list[load]();
    expect(await list.loadMore()).toBe(true);
    expect(letters()).toBe('abcd');
    expect(cursors).toEqual([undefined, '1']);
  },
);

test('scrolling to the end during a recovery does not end it', async () => {
  const first = page('ab', '1');
  const { list, letters } = listOf(first, 'lost', first, first, page('cd'));
  await list.reload();
  await list.reload();
  const recoveries = [list.recover(), list.recover()];
  expect(list.state.read()).toMatchObject({ error: 'lost', run: undefined });
  const next = list.loadMore();
  expect(list.state.read()).toMatchObject({ error: undefined, run: 'loadingMore' });
  expect([await next, ...(await Promise.all(recoveries))]).toEqual([true, true, true]);
  expect(letters()).toBe('abcd');
  expect(list.state.read().error).toBeUndefined();
});
