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

const shown = (savedCoaches: SavedCoachIds) =>
  [...savedCoaches.state.read().savedIds].sort().join('');

test('shows a change immediately, and reverts only the one that failed', async () => {
  const savedCoaches = new SavedCoachIds('user');
  read.mockResolvedValue(new Set(['a']));
  await savedCoaches.load();

  const refusal = respondLater<Awaited<ReturnType<typeof setCoachSaved>>>();
  save.mockReturnValueOnce(refusal.promise).mockResolvedValueOnce({ ok: true });
  const removing = savedCoaches.toggle('a', 'en');
  const adding = savedCoaches.toggle('b', 'en');
  expect(shown(savedCoaches)).toBe('b');
  expect(await adding).toBe(true);

  refusal.respond({ ok: false, error: 'request_failed' });
  expect(await removing).toBeUndefined();
  expect(shown(savedCoaches)).toBe('ab');
  expect(savedCoaches.state.read().savingIds.size).toBe(0);
});

test('a list that was loaded during a change does not revert it', async () => {
  const savedCoaches = new SavedCoachIds('user');
  const old = respondLater<Set<string>>();
  read.mockReturnValueOnce(old.promise);
  save.mockResolvedValue({ ok: true });
  const loading = savedCoaches.load();
  await savedCoaches.toggle('b', 'en');
  old.respond(new Set(['a']));
  await loading;
  expect(shown(savedCoaches)).toBe('ab');

  // The next list includes that change, and those made elsewhere.
  read.mockResolvedValueOnce(new Set(['c']));
  await savedCoaches.load();
  expect(shown(savedCoaches)).toBe('c');

  // A failed load changes nothing.
  read.mockResolvedValueOnce(undefined);
  await savedCoaches.load();
  expect(shown(savedCoaches)).toBe('c');
});

test('a change whose response was lost is shown as the reload after it reports it', async () => {
  const savedCoaches = new SavedCoachIds('user');
  const newest = respondLater<Set<string>>();
  read.mockReturnValueOnce(newest.promise);
  let reloading: Promise<void> | undefined;
  save.mockImplementationOnce(async () => {
    reloading = savedCoaches.load();
    return { ok: false, error: 'network_timeout' };
  });
  expect(await savedCoaches.toggle('b', 'en')).toBeUndefined();
  expect(shown(savedCoaches)).toBe('');
  newest.respond(new Set(['b']));
  await reloading;
  expect(shown(savedCoaches)).toBe('b');
});
