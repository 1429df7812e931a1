/*
 * Renders the saved coaches hook against a mocked server and checks which coaches it shows when
 * removals, undos, reloads and further pages overlap. A test opens the list with a first page,
 * queues answers on `load` and `save` in the order in which they will be requested, and then acts
 * through `run`. Coaches have one-letter ids, so `letters` gives the visible list as a string:
 * 'bac' means that b is on top. Answers made with `later` are held back, which lets a test decide
 * which of several requests is answered first.
 */
import { act, screen } from '@testing-library/react-native';
import { useEffect as mockUseEffect, type EffectCallback } from 'react';

import { useNetworkForegroundRefresh } from '@/navigation/useNetworkForegroundRefresh';
import { recordChanges } from '@/runtime/recordChanges';
import { renderHookWithProviders } from '@/testing/renderWithProviders';
import { testCoach } from '@/testing/testCoach';

import { getSavedCoachesPage, setCoachSaved } from '../api/savedCoachesApi';
import { useSavedCoaches } from './useSavedCoaches';

jest.mock('../api/savedCoachesApi', () => ({
  getSavedCoachesPage: jest.fn(),
  setCoachSaved: jest.fn(),
}));
jest.mock('@react-navigation/native', () => ({
  // Without a navigator there is no focus, so the effect runs on mount and again when its callback
  // changes. Jest lets a mock factory use outer variables only if their names begin with `mock`.
  useFocusEffect: (effect: EffectCallback) => mockUseEffect(effect, [effect]),
  useRoute: () => ({}),
}));
jest.mock('@/navigation/useNetworkForegroundRefresh');
const load = jest.mocked(getSavedCoachesPage);
const save = jest.mocked(setCoachSaved);

/** Creates a page with one coach per letter. */
const page = (letters: string, nextCursor?: string) => ({
  items: [...letters].map((letter) => testCoach(letter)),
  nextCursor,
});

/** Creates a promise that the test resolves with `arrive`. */
function later<Value>() {
  // The executor of a promise runs synchronously, so this placeholder has been replaced by the
  // real `resolve` before `arrive` is returned.
  let arrive = (_value: Value) => {};
  const response = new Promise<Value>((resolve) => {
    arrive = resolve;
  });
  return { response, arrive };
}

beforeEach(() => {
  jest.useFakeTimers();
  // A reset also drops queued answers that an earlier test did not use up; they would otherwise
  // shift the order here.
  load.mockReset();
  save.mockReset().mockResolvedValue({ ok: true });
});

async function open(letters: string, nextCursor?: string) {
  load.mockResolvedValueOnce(page(letters, nextCursor));
  const { result } = renderHookWithProviders(useSavedCoaches);
  // `void` keeps `act` from waiting for the step's own promise, which would never settle while its
  // answer is held back by `later`.
  const run = (step: (list: typeof result.current) => unknown) =>
    act(async () => void step(result.current));
  // An empty step gives the first page time to arrive.
  await run(() => undefined);
  return {
    run,
    // `result.current` is replaced on each render, so it is read at the time of the call.
    shown: () => result.current,
    letters: () => result.current.coaches.map(({ coachId }) => coachId).join(''),
  };
}

test('a failed removal restores the coach in the same position and changes nothing else', async () => {
  const list = await open('abc', '1');
  const [first, second] = [later<{ ok: false; error: string }>(), later<{ ok: true }>()];
  save.mockReturnValueOnce(first.response).mockReturnValueOnce(second.response);
  await list.run(({ unsave }) => [
    unsave(testCoach('b')),
    unsave(testCoach('b')),
    unsave(testCoach('a')),
  ]);
  // Both coaches are hidden before any answer. The second removal of b is ignored because b is
  // already leaving, so three calls make two requests.
  expect(list.letters()).toBe('c');
  expect(save).toHaveBeenCalledTimes(2);

  load.mockResolvedValueOnce(page('cde'));
  await list.run(({ loadMore }) => loadMore());
  // The answers arrive in reverse order: a is removed for good, then b fails. As b was only
  // hidden, it reappears before c, and the undo offer for a stays.
  await list.run(() => second.arrive({ ok: true }));
  await list.run(() => first.arrive({ ok: false, error: 'network_offline' }));
  expect(list.letters()).toBe('bcde');
  expect(list.shown().undoable?.coachId).toBe('a');
});

test('only the last removal can be undone, for five seconds', async () => {
  const list = await open('abc');
  await list.run(({ unsave }) => unsave(testCoach('b')));
  await act(() => jest.advanceTimersByTimeAsync(4_000));
  await list.run(({ unsave }) => unsave(testCoach('c')));
  // The removal of c started a new period, so c can still be undone 4,999 ms later, although 8,999
  // ms have passed since b was removed.
  await act(() => jest.advanceTimersByTimeAsync(4_999));
  await list.run(({ undo }) => undo());
  // An undone coach goes on top, not to the old place. Only c comes back, since its removal
  // replaced the offer for b.
  expect(list.letters()).toBe('ca');
  expect(save).toHaveBeenLastCalledWith('c', true, 'en');

  await list.run(({ unsave }) => unsave(testCoach('a')));
  await act(() => jest.advanceTimersByTimeAsync(5_000));
  expect(list.shown().undoable).toBeUndefined();

  await list.run(({ unsave }) => unsave(testCoach('c')));
  // The undo puts c on top at once and has to take it off again when the save fails.
  save.mockResolvedValueOnce({ ok: false, error: 'request_failed' });
  await list.run(({ undo }) => undo());
  expect(list.letters()).toBe('');
});

test('a reload discards pages requested before it, and does not restore removed coaches', async () => {
  const list = await open('ab', '1');
  const [oldPage, reloaded] = [later<ReturnType<typeof page>>(), later<ReturnType<typeof page>>()];
  load.mockReturnValueOnce(oldPage.response).mockReturnValueOnce(reloaded.response);
  // Both requests are under way before either is answered: `loadMore` takes the first queued
  // answer, `reload` the second.
  await list.run(({ loadMore, reload }) => [loadMore(), reload()]);
  await list.run(({ unsave }) => unsave(testCoach('a')));
  await list.run(() => reloaded.arrive(page('xab', '2')));
  await list.run(() => oldPage.arrive(page('cd', '9')));
  // The reload began before a was removed, so its answer still has a, which is filtered out. The
  // old page 'cd' is dropped together with its cursor '9'.
  expect(list.letters()).toBe('xb');

  load.mockResolvedValueOnce(page('bc'));
  await list.run(({ loadMore }) => loadMore());
  expect(load).toHaveBeenLastCalledWith('en', '2');
  // The next page repeats b, which is listed once.
  expect(list.letters()).toBe('xbc');
});

test('a restored coach stays, even after a reload whose response does not include it yet', async () => {
  const list = await open('abc');
  await list.run(({ unsave }) => unsave(testCoach('b')));
  const saved = later<{ ok: true }>();
  save.mockReturnValueOnce(saved.response);
  load.mockResolvedValueOnce(page('ac'));
  await list.run(({ undo, reload }) => [undo(), reload()]);
  // The answer 'ac' lacks b because the save is still pending, so b is kept on top of it.
  expect(list.letters()).toBe('bac');

  await list.run(() => saved.arrive({ ok: true }));
  // This request begins after the save was confirmed, so its answer alone decides: b returns to
  // the server's position and c is gone.
  load.mockResolvedValueOnce(page('ab'));
  await list.run(({ reload }) => reload());
  expect(list.letters()).toBe('ab');
});

test('a coach whose restoration got no response stays if the server has saved them again', async () => {
  const list = await open('ab');
  await list.run(({ unsave }) => unsave(testCoach('a')));
  const reloaded = later<ReturnType<typeof page>>();
  load.mockReturnValueOnce(reloaded.response);
  save.mockImplementationOnce(async () => {
    // The notification starts a reload while the save is pending, as if the server had saved the
    // coach but its response was lost. The failed undo takes a off; the reload's answer brings it
    // back.
    recordChanges.notify('savedCoaches');
    return { ok: false, error: 'network_timeout' };
  });
  await list.run(({ undo }) => undo());
  await list.run(() => reloaded.arrive(page('ab')));
  expect(list.letters()).toBe('ab');
});

test('keeps the loaded pages after reconnecting if the first page still joins them', async () => {
  const list = await open('ab', '1');
  // Calls the callback that was last passed to the mocked hook as its second argument.
  const recover = () => jest.mocked(useNetworkForegroundRefresh).mock.lastCall?.[1]();
  load.mockResolvedValueOnce(page('cd'));
  await list.run(({ loadMore }) => loadMore());

  load.mockResolvedValueOnce(page('ab', '1'));
  await list.run(recover);
  expect(list.letters()).toBe('abcd');

  // The first page was the same as before, so c and d stayed. This one differs, so it replaces the
  // whole list.
  load.mockResolvedValueOnce(page('xy', '2'));
  await list.run(recover);
  expect(list.letters()).toBe('xy');
});

test('a coach who was removed on their own page leaves the list, also from a later page', async () => {
  const list = await open('ab', '1');
  load.mockResolvedValueOnce(page('cd'));
  await list.run(({ loadMore }) => loadMore());

  // A removal in the list itself keeps the user's place.
  load.mockResolvedValueOnce(page('b', '1'));
  save.mockImplementationOnce(async () => {
    recordChanges.notify('savedCoaches');
    return { ok: true };
  });
  await list.run(({ unsave }) => unsave(testCoach('a')));
  // The reload caused by the list's own removal answers with 'b' only, yet c and d stay loaded.
  expect(list.letters()).toBe('bcd');

  // A notification from elsewhere starts over from the first page, so the second page is requested
  // again and comes without c.
  load.mockResolvedValueOnce(page('b', '1')).mockResolvedValueOnce(page('d'));
  await list.run(() => recordChanges.notify('savedCoaches'));
  await list.run(({ loadMore }) => loadMore());
  expect(list.letters()).toBe('bd');
});

test('a list that failed to load is not reported as empty, not even during a retry', async () => {
  const list = await open('');
  expect(list.shown()).toMatchObject({ loading: false, failed: false });
  load.mockRejectedValueOnce(new Error('network_offline'));
  await list.run(({ reload }) => reload());
  expect(list.shown()).toMatchObject({ loading: false, failed: true });
  // This request never settles, which holds the retry in progress. With no coaches to show, it
  // counts as loading and not as refreshing.
  load.mockReturnValueOnce(new Promise(() => undefined));
  await list.run(({ reload }) => reload());
  expect(list.shown()).toMatchObject({ loading: true, refreshing: false, failed: false });
});

test('reports and retries a next page that fails, but not one that has to wait', async () => {
  const list = await open('ab', '1');
  const refreshed = later<ReturnType<typeof page>>();
  load.mockReturnValueOnce(refreshed.response).mockResolvedValueOnce(page('cd', '2'));
  // The next page has to wait for the reload, which is no failure: it is loaded afterwards,
  // without a toast.
  await list.run(({ reload, loadMore }) => [reload(), loadMore()]);
  await list.run(() => refreshed.arrive(page('ab', '1')));
  expect(screen.queryByText('Please try again in a moment.')).toBeNull();
  expect(list.letters()).toBe('abcd');

  load.mockRejectedValueOnce(new Error('network_offline')).mockResolvedValueOnce(page('ef'));
  await list.run(({ loadMore }) => loadMore());
  screen.getByText('Please try again in a moment.');
  // A failed page does not block the list; calling `loadMore` again requests it once more.
  await list.run(({ loadMore }) => loadMore());
  expect(list.letters()).toBe('abcdef');
});
