/*
 * Checks that hearts change before the server answers, and that late answers and refusals do not
 * undo other changes. The services are mocked, so each test decides when and in which order they
 * answer.
 */
import { getSavedCoachIds, setCoachSaved } from '../services/savedCoaches';
import { SavedHearts } from './savedHearts';

jest.mock('../services/savedCoaches');
const read = jest.mocked(getSavedCoachIds);
const save = jest.mocked(setCoachSaved);

/**
 * Returns a promise together with the function that resolves it, so a test can act while a request
 * is still open.
 */
function answerLater<Answer>() {
  let answer: (value: Answer) => void = () => undefined;
  const promise = new Promise<Answer>((resolve) => (answer = resolve));
  return { promise, answer };
}

const shown = (hearts: SavedHearts) => [...hearts.state.read().savedIds].sort().join('');

test('a heart turns at once, and only its own change is taken back', async () => {
  const hearts = new SavedHearts('user');
  read.mockResolvedValue(new Set(['a']));
  await hearts.load();

  const refusal = answerLater<Awaited<ReturnType<typeof setCoachSaved>>>();
  // The first save stays open and the second succeeds, so b is settled before a is refused.
  save.mockReturnValueOnce(refusal.promise).mockResolvedValueOnce({ ok: true });
  const removing = hearts.turn('a', 'en');
  const adding = hearts.turn('b', 'en');
  // Both changes show although a has no answer yet.
  expect(shown(hearts)).toBe('b');
  expect(await adding).toBe(true);

  refusal.answer({ ok: false, error: 'request_failed' });
  expect(await removing).toBeUndefined();
  // The refusal brings back a and leaves b alone.
  expect(shown(hearts)).toBe('ab');
  expect(hearts.state.read().savingIds.size).toBe(0);
});

test('a list that was read while a heart turned does not turn it back', async () => {
  const hearts = new SavedHearts('user');
  const old = answerLater<Set<string>>();
  read.mockReturnValueOnce(old.promise);
  save.mockResolvedValue({ ok: true });
  // Reading starts before the turn and ends after it, so its list lacks b.
  const loading = hearts.load();
  await hearts.turn('b', 'en');
  old.answer(new Set(['a']));
  await loading;
  expect(shown(hearts)).toBe('ab');

  // The next list knows of it, and of what was changed elsewhere.
  read.mockResolvedValueOnce(new Set(['c']));
  await hearts.load();
  expect(shown(hearts)).toBe('c');

  // One that cannot be read changes nothing.
  read.mockResolvedValueOnce(undefined);
  await hearts.load();
  expect(shown(hearts)).toBe('c');
});
