import { getSavedCoachIds, setCoachSaved } from '../api/savedCoachesApi';
import { SavedCoachIds } from './SavedCoachIds';

jest.mock('../api/savedCoachesApi');
const read = jest.mocked(getSavedCoachIds);
const save = jest.mocked(setCoachSaved);

function respondLater<Result>() {
  let respond: (value: Result) => void = () => undefined;
  const promise = new Promise<Result>((resolve) => (respond = resolve));
  return { promise, respond };
}

const shown = (hearts: SavedCoachIds) => [...hearts.state.read().savedIds].sort().join('');

test('shows a change immediately, and reverts only the one that failed', async () => {
  const hearts = new SavedCoachIds('user');
  read.mockResolvedValue(new Set(['a']));
  await hearts.load();

  const refusal = respondLater<Awaited<ReturnType<typeof setCoachSaved>>>();
  save.mockReturnValueOnce(refusal.promise).mockResolvedValueOnce({ ok: true });
  const removing = hearts.toggle('a', 'en');
  const adding = hearts.toggle('b', 'en');
  expect(shown(hearts)).toBe('b');
  expect(await adding).toBe(true);

  refusal.respond({ ok: false, error: 'request_failed' });
  expect(await removing).toBeUndefined();
  expect(shown(hearts)).toBe('ab');
  expect(hearts.state.read().savingIds.size).toBe(0);
});

test('a list that was loaded during a change does not revert it', async () => {
  const hearts = new SavedCoachIds('user');
  const old = respondLater<Set<string>>();
  read.mockReturnValueOnce(old.promise);
  save.mockResolvedValue({ ok: true });
  const loading = hearts.load();
  await hearts.toggle('b', 'en');
  old.respond(new Set(['a']));
  await loading;
  expect(shown(hearts)).toBe('ab');

  // The next list includes that change, and those made elsewhere.
  read.mockResolvedValueOnce(new Set(['c']));
  await hearts.load();
  expect(shown(hearts)).toBe('c');

  // A failed load changes nothing.
  read.mockResolvedValueOnce(undefined);
  await hearts.load();
  expect(shown(hearts)).toBe('c');
});
