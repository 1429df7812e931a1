import type { Locale } from '@/i18n/locales';
import { fetchWebApi } from '@/runtime/network/webApiClient';
import { inEnglish } from '@/testing/testTexts';

import { readCoachProfile } from '../../coachProfileApi';
import { CoachProfileEditor, isUnsaved } from './CoachProfileEditor';
import { profileFormOf, steppedYears, typedYears, withStyleToggled } from './profileForm';

jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));

const api = jest.mocked(fetchWebApi);
const SAVED = { ok: true, data: { ok: true } } as const;
const OFFLINE = { ok: false, status: 0, error: 'network_offline', failure: 'offline' } as const;

const recordOf = (publicName: string) =>
  readCoachProfile({
    profile: { public_name: publicName, bio_en: 'Hello' },
    resortItems: [{ resort_id: 'r' }],
  });

function loadedEditor() {
  const ui = { t: inEnglish, locale: () => 'en' as const, show: jest.fn(), ask: jest.fn() };
  const newest = {
    load: async () => undefined,
    checkNewestFor: () => async () => 'unknown' as const,
    media: () => [],
  };
  const editor = new CoachProfileEditor(ui, newest);
  editor.applyLoaded(recordOf('Lena'));
  return { editor, show: ui.show };
}

beforeEach(() => api.mockReset().mockResolvedValue(SAVED));

test('ignores input during a save, and does not send an unchanged link', async () => {
  const { editor } = loadedEditor();
  editor.edit({ teachingExperienceYears: '' });
  const saving = Promise.all([editor.save(), editor.save()]);
  editor.edit({ publicName: 'Late' });
  editor.setLink('https://late.example');
  await saving;
  expect(editor.state.read()).toMatchObject({
    form: { publicName: 'Lena' },
    link: '',
    leaving: true,
  });
  expect(api.mock.calls.map(([, request]) => JSON.parse(String(request?.body)))).toMatchObject([
    { publicName: 'Lena', teachingExperienceYears: 0 },
  ]);
});

test('does not send the link if saving the form fails, and keeps the saved form if saving the link fails', async () => {
  const { editor, show } = loadedEditor();
  editor.edit({ publicName: 'Lena F' });
  editor.setLink('https://youtu.be/abcdefg');
  api.mockResolvedValueOnce(OFFLINE);
  await editor.save();
  expect(show).toHaveBeenLastCalledWith('Please try again in a moment. (network_offline)', 'error');
  expect(api).toHaveBeenCalledTimes(1);

  api.mockResolvedValueOnce(SAVED).mockResolvedValueOnce(OFFLINE);
  await editor.save();
  expect(editor.state.read()).toMatchObject({ baseline: { publicName: 'Lena F' }, leaving: false });
  expect(isUnsaved(editor.state.read())).toBe(true);
});

test('restored edits give way to what was saved elsewhere since then', () => {
  const { editor } = loadedEditor();
  const { form: baseline, savedLink } = editor.state.read();
  const form = { ...baseline, publicName: 'Lena F', bioEn: 'Hello, I am' };
  const draft = { form, baseline, link: 'https://youtu.be/old', savedLink };
  const record = readCoachProfile({
    profile: { public_name: 'Lena', bio_en: 'Hello, I am Lena.' },
    resortItems: [{ resort_id: 'r' }],
    media: [{ video_type: 'intro', source_type: 'youtube', source_url: 'https://youtu.be/new' }],
  });
  editor.restore(draft, record);
  expect(editor.state.read()).toMatchObject({
    form: { publicName: 'Lena F', bioEn: 'Hello, I am Lena.' },
    link: 'https://youtu.be/new',
  });

  editor.restore(draft, recordOf('Lena'));
  expect(editor.state.read()).toMatchObject({
    form: { bioEn: 'Hello, I am' },
    link: 'https://youtu.be/old',
  });
});

test.each([
  ['Lena F', true],
  ['Lena', false],
])(
  'after a lost response, typing the old name again is a change unless the server still has it (%s)',
  async (publicName, unsaved) => {
    const { editor } = loadedEditor();
    editor.edit({ publicName: 'Lena F' });
    api.mockResolvedValueOnce({ ...OFFLINE, error: 'network_timeout', failure: 'timeout' });
    await editor.save();
    editor.edit({ publicName: 'Lena' });
    expect(isUnsaved(editor.state.read())).toBe(true);

    editor.applyLoaded(recordOf(publicName));
    expect(editor.state.read().form.publicName).toBe('Lena');
    expect(isUnsaved(editor.state.read())).toBe(unsaved);
  },
);

test('a blank profile starts with the defaults, but a list that was emptied stays empty', () => {
  const profile = { cancellation_policy: 'strict', public_name: ' ', teaching_languages: [] };
  expect(profileFormOf(readCoachProfile({ profile }), 'en')).toMatchObject({
    cancellationPolicy: 'standard',
    teachingLanguages: [],
    teachingStyles: ['piste_lessons'],
  });
  const languages = (locale: Locale) => profileFormOf(readCoachProfile({}), locale);
  expect(languages('en').teachingLanguages).toEqual(['en']);
  expect(languages('zh-TW').teachingLanguages).toEqual(['zh-CN']);
});

test('limits the years to 0 to 60, and keeps the last teaching style selected', () => {
  const years = [
    typedYears('61', '6'),
    typedYears('x', '6'),
    steppedYears('60', 1),
    steppedYears('', -1),
  ];
  expect(years).toEqual(['6', '', '60', '0']);
  expect(withStyleToggled(['carving'], 'carving')).toEqual(['carving']);
});
