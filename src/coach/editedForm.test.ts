import { contestedFields, onNewest } from './editedForm';

const saved = { name: 'Lena', bio: 'Hello', styles: ['carving'] };

test('untouched fields follow the newest record, and touched ones stay', () => {
  const newest = { name: 'Lena F', bio: 'Hi', styles: ['park'] };
  expect(onNewest({ shown: { ...saved, bio: 'Typed' }, saved }, newest)).toEqual({
    shown: { name: 'Lena F', bio: 'Typed', styles: ['park'] },
    saved: newest,
  });
});

test('what a save without a response left on the server is nobody else’s change', () => {
  const sent = { ...saved, bio: 'Sent' };
  for (const bio of ['Sent', 'Hello', 'Typed since']) {
    const form = { shown: { ...saved, bio }, saved, sent };
    expect(onNewest(form, sent).shown.bio).toBe(bio);
    expect(contestedFields(form, sent)).toEqual({});
  }
});

test('a field is contested only where both have changed it, to different values', () => {
  const shown = { name: 'Mine', bio: 'Same', styles: ['carving'] };
  const newest = { name: 'Theirs', bio: 'Same', styles: ['park'] };
  expect(contestedFields({ shown, saved }, newest)).toEqual({ name: 'Theirs' });
});
