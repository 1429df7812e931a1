import { BadgeStore } from './BadgeStore';

test('accepts counts for its owner only, and starts at zero for the next owner', () => {
  const store = new BadgeStore();
  const seen: unknown[] = [];
  store.subscribe(({ ownerId, unreadCount }) => seen.push([ownerId, unreadCount]));

  expect(store.set('a', 1)).toBe(false);
  store.activateOwner('a');
  expect(store.set('a', 4)).toBe(true);
  store.activateOwner('a');
  expect(store.set('b', 9)).toBe(false);
  store.clear('b');
  store.activateOwner('b');
  store.clear();

  expect(seen).toEqual([
    [null, 0],
    ['a', 0],
    ['a', 4],
    ['b', 0],
    [null, 0],
  ]);
});

test.each([
  ['7', 7],
  ['many', 0],
  [undefined, 0],
  [-3, 0],
])('reads the count %j as %d', (count, stored) => {
  const store = new BadgeStore();
  store.activateOwner('a');
  store.set('a', count);
  expect(store.getSnapshot().unreadCount).toBe(stored);
});
