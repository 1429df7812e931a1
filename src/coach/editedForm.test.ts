/*
 * Checks how a form with unsaved edits is merged with a newer record, and which fields count as
 * conflicts.
 */
import { conflictingFields, rebaseForm } from './editedForm';

const saved = { name: 'Lena', bio: 'Hello', styles: ['carving'] };

test('unedited fields take the newest values, and edited fields keep theirs', () => {
  const newest = { name: 'Lena F', bio: 'Hi', styles: ['park'] };
  expect(rebaseForm({ shown: { ...saved, bio: 'Typed' }, saved }, newest)).toEqual({
    shown: { name: 'Lena F', bio: 'Typed', styles: ['park'] },
    saved: newest,
  });
});

// "Hello" is the telling case: it equals `saved`, but the server now holds "Sent", so going back
// to it is an edit that must survive.
test('values from a save whose response was lost do not count as changes by others', () => {
  const sent = { ...saved, bio: 'Sent' };
  for (const bio of ['Sent', 'Hello', 'Typed since']) {
    const form = { shown: { ...saved, bio }, saved, sent };
    expect(rebaseForm(form, sent).shown.bio).toBe(bio);
    expect(conflictingFields(form, sent)).toEqual({});
  }
});

// Only `name` conflicts: `bio` was changed to the same value on both sides, and `styles` only in
// the newer record.
test('a field conflicts only if both sides changed it to different values', () => {
  const shown = { name: 'Mine', bio: 'Same', styles: ['carving'] };
  const newest = { name: 'Theirs', bio: 'Same', styles: ['park'] };
  expect(conflictingFields({ shown, saved }, newest)).toEqual({ name: 'Theirs' });
});
