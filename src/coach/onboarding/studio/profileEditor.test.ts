/*
 * Tests the profile editor together with the form rules it relies on. Only the network call and
 * the services around the editor are replaced, so the request bodies checked here come from the
 * real saving code. `loadedEditor` gives each editor test a fresh editor with a named profile and
 * one resort already applied.
 */
import { fetchWebApi } from '@/runtime/network/webApiClient';
import { inEnglish } from '@/testing/testTexts';

import { readCoachProfile } from '../../coachProfile';
import { isUnsaved, profileEditor } from './profileEditor';
import { profileFormOf, steppedYears, typedYears, withStyleToggled } from './profileForm';

// Jest hoists this call above the imports, so the saving code receives the mock and not the real
// client.
jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));

const api = jest.mocked(fetchWebApi);
const SAVED = { ok: true, data: { ok: true } } as const;
const OFFLINE = { ok: false, status: 0, error: 'network_offline', failure: 'offline' } as const;

/**
 * `load` reports no error and applies no new record, so the form under test changes only through
 * the test's own calls. The `unknown` check stands for a newest record that could not be read.
 */
function loadedEditor() {
  const show = jest.fn();
  const newest = {
    load: async () => undefined,
    checkNewestFor: () => async () => 'unknown' as const,
  };
  const editor = profileEditor({ t: inEnglish, locale: () => 'en', show, ask: jest.fn() }, newest);
  const profile = { public_name: 'Lena', bio_en: 'Hello' };
  editor.applyLoaded(readCoachProfile({ profile, resortItems: [{ resort_id: 'r' }] }));
  return { ...editor, show };
}

// The reset also drops queued one-time results, which could otherwise leak into the next test.
beforeEach(() => api.mockReset().mockResolvedValue(SAVED));

test('ignores input during a save, and does not send an unchanged link', async () => {
  const { edit, setLink, save, state } = loadedEditor();
  edit({ teachingExperienceYears: '' });
  // The second call starts while the first is under way, and must return without sending. The
  // single request body expected below proves this, and also that blank years are sent as 0.
  const saving = Promise.all([save(), save()]);
  edit({ publicName: 'Late' });
  setLink('https://late.example');
  await saving;
  expect(state.read()).toMatchObject({ form: { publicName: 'Lena' }, link: '', leaving: true });
  expect(api.mock.calls.map(([, request]) => JSON.parse(String(request?.body)))).toMatchObject([
    { publicName: 'Lena', teachingExperienceYears: 0 },
  ]);
});

test('does not send the link if saving the form fails, and keeps the saved form if saving the link fails', async () => {
  const { edit, setLink, save, state, show } = loadedEditor();
  edit({ publicName: 'Lena F' });
  setLink('https://youtu.be/abcdefg');
  // Only the first request fails. One call in total shows that the link was not attempted after
  // the form had failed.
  api.mockResolvedValueOnce(OFFLINE);
  await save();
  expect(show).toHaveBeenLastCalledWith('Please try again in a moment. (network_offline)', 'error');
  expect(api).toHaveBeenCalledTimes(1);

  // Now the form succeeds and the link fails, so the baseline moves to `Lena F` while the changed
  // link still counts as unsaved.
  api.mockResolvedValueOnce(SAVED).mockResolvedValueOnce(OFFLINE);
  await save();
  expect(state.read()).toMatchObject({ baseline: { publicName: 'Lena F' }, leaving: false });
  expect(isUnsaved(state.read())).toBe(true);
});

test('a blank profile starts with the defaults, but a list that was emptied stays empty', () => {
  // The blank name makes this a blank profile, so its `strict` policy gives way to the default.
  // The empty language list is kept, whereas the absent style list gets its default.
  const profile = { cancellation_policy: 'strict', public_name: ' ', teaching_languages: [] };
  expect(profileFormOf(readCoachProfile({ profile }))).toMatchObject({
    cancellationPolicy: 'standard',
    teachingLanguages: [],
    teachingStyles: ['piste_lessons'],
  });
});

test('limits the years to 0 to 60, and keeps the last teaching style selected', () => {
  // In order: 61 is over the limit and keeps the previous 6, a non-number clears the field, a step
  // up stops at 60, and a step down from blank gives 0.
  const years = [
    typedYears('61', '6'),
    typedYears('x', '6'),
    steppedYears('60', 1),
    steppedYears('', -1),
  ];
  expect(years).toEqual(['6', '', '60', '0']);
  expect(withStyleToggled(['carving'], 'carving')).toEqual(['carving']);
});
