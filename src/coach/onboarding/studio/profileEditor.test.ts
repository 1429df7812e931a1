import { fetchWebApi } from '@/runtime/network/webApiClient';
import { inEnglish } from '@/testing/testTexts';

import { readCoachProfile } from '../../coachProfile';
import { isUnsaved, profileEditor } from './profileEditor';
import { profileFormOf, steppedYears, typedYears, withStyleToggled } from './profileForm';

jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));
jest.mock('@/session/currentSession', () => ({ requireSession: async () => ({ ok: true }) }));

const api = jest.mocked(fetchWebApi);
const SAVED = { ok: true, data: { ok: true } } as const;
const OFFLINE = { ok: false, status: 0, error: 'network_offline', failure: 'offline' } as const;

function loadedEditor() {
  const show = jest.fn();
  const newest = { load: async () => undefined, lookFor: () => async () => 'unknown' as const };
  const editor = profileEditor({ t: inEnglish, locale: () => 'en', show, ask: jest.fn() }, newest);
  const profile = { public_name: 'Lena', bio_en: 'Hello' };
  editor.takeLoaded(readCoachProfile({ profile, resortItems: [{ resort_id: 'r' }] }));
  return { ...editor, show };
}

beforeEach(() => api.mockReset().mockResolvedValue(SAVED));

test('takes no input while it saves, and sends only what has changed', async () => {
  const { edit, setLink, save, state } = loadedEditor();
  edit({ teachingExperienceYears: '' });
  const saving = Promise.all([save(), save()]);
  edit({ publicName: 'Late' });
  setLink('https://late.example');
  await saving;
  expect(state.read()).toMatchObject({ form: { publicName: 'Lena' }, link: '', leaving: true });
  expect(api.mock.calls.map(([, request]) => JSON.parse(String(request?.body)))).toMatchObject([
    { publicName: 'Lena', teachingExperienceYears: 0 },
  ]);
});

test('a form that fails keeps the link back; a link that fails leaves the form saved', async () => {
  const { edit, setLink, save, state, show } = loadedEditor();
  edit({ publicName: 'Lena F' });
  setLink('https://youtu.be/abcdefg');
  api.mockResolvedValueOnce(OFFLINE);
  await save();
  expect(show).toHaveBeenLastCalledWith('Please try again in a moment. (network_offline)', 'error');
  expect(api).toHaveBeenCalledTimes(1);

  api.mockResolvedValueOnce(SAVED).mockResolvedValueOnce(OFFLINE);
  await save();
  expect(state.read()).toMatchObject({ baseline: { publicName: 'Lena F' }, leaving: false });
  expect(isUnsaved(state.read())).toBe(true);
});

test('a blank profile starts from the defaults, but an emptied list stays empty', () => {
  const profile = { cancellation_policy: 'strict', public_name: ' ', teaching_languages: [] };
  expect(profileFormOf(readCoachProfile({ profile }))).toMatchObject({
    cancellationPolicy: 'standard',
    teachingLanguages: [],
    teachingStyles: ['piste_lessons'],
  });
});

test('years stay within 0 and 60, and the last style stays', () => {
  const years = [
    typedYears('61', '6'),
    typedYears('x', '6'),
    steppedYears('60', 1),
    steppedYears('', -1),
  ];
  expect(years).toEqual(['6', '', '60', '0']);
  expect(withStyleToggled(['carving'], 'carving')).toEqual(['carving']);
});
