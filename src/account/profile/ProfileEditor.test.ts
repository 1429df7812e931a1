/*
 * Tests ProfileEditor with the picker and the network calls mocked, while its state handling and
 * evaluateProfileForm run for real. Each test loads an editor through editorOf, drives its public
 * methods and then reads the evaluated form, the recorded calls or the notices. Most cases are
 * about order: uploads, saves and loads overlap, and the tests settle their promises by hand to
 * fix which one ends first. The mocks are shared by the whole file, so an answer that a test sets
 * can outlive it unless editorOf sets it anew.
 */
import { uploadAccountAvatar } from '@/accountApi/avatarApi';
import {
  type AccountProfile,
  fetchAccountProfile,
  saveAccountProfile,
} from '@/accountApi/profileApi';
import { photoPicker } from '@/platform/media/photoPicker';

import { evaluateProfileForm, ProfileEditor } from './ProfileEditor';

jest.mock('@/platform/media/photoPicker', () => ({
  photoPicker: {
    pick: jest.fn(),
    discard: jest.fn(),
  },
}));
// The real module is spread in first because the editor applies a save response with its
// mergeAccountProfile, which has to keep working here.
jest.mock('@/accountApi/profileApi', () => ({
  ...jest.requireActual('@/accountApi/profileApi'),
  fetchAccountProfile: jest.fn(),
  saveAccountProfile: jest.fn(),
}));
jest.mock('@/accountApi/avatarApi', () => ({ uploadAccountAvatar: jest.fn() }));

type Uploaded = Awaited<ReturnType<typeof uploadAccountAvatar>>;

const STORED = 'https://tarnova.example/stored.jpg';
const SYSTEM = '/img/avatars/skier-03.png';
const UPLOADED = { ok: true, publicUrl: 'https://tarnova.example/new.jpg' } as const;
const FAILED = { ok: false, error: 'request_failed' } as const;

/**
 * The fetch answer stays in place after load, so a failed save that fetches the newest profile
 * gets the same stored data unless a test replaces it. Resetting the save mock also clears its
 * recorded calls, on which the test of exact calls relies.
 */
async function editorOf(profile: Partial<AccountProfile> = {}) {
  const data = { role: 'student_parent', displayName: 'Mia', avatarUrl: STORED, ...profile };
  jest.mocked(fetchAccountProfile).mockResolvedValue({ ok: true, data: data as AccountProfile });
  jest.mocked(saveAccountProfile).mockReset().mockResolvedValue({ ok: true, data: {} });
  const editor = new ProfileEditor();
  await editor.load();
  return { editor, evaluate: () => evaluateProfileForm(editor.state.read()) };
}

/** Picks a photo, and returns a function that completes its upload. */
async function beginUpload(editor: ProfileEditor, uri: string) {
  jest.mocked(photoPicker.pick).mockResolvedValueOnce([{ uri }]);
  // Resolves once the editor calls uploadAccountAvatar, and its value is the resolve function of
  // that upload's promise. The test thereby gets control over when and how the upload ends.
  const begun = new Promise<(result: Uploaded) => void>((tell) =>
    jest.mocked(uploadAccountAvatar).mockImplementationOnce(() => new Promise(tell)),
  );
  const picked = editor.pickPhoto();
  // Waiting for the picked promise here would hang, since it settles only after the upload has
  // ended.
  const end = await begun;
  // Returning the picked promise lets a caller await the state change that follows the response,
  // not just the response.
  return (result: Uploaded) => {
    end(result);
    return picked;
  };
}

test('only the newer of two uploads is used, and its failure does not restore a local file', async () => {
  const { editor, evaluate } = await editorOf();
  const endFirst = await beginUpload(editor, 'file:///first.jpg');
  // A second pick is possible during the first upload because the editor clears its picking flag
  // before it starts uploading.
  const endSecond = await beginUpload(editor, 'file:///second.jpg');
  expect(evaluate()).toMatchObject({ shownAvatar: 'file:///second.jpg', canSave: false });

  // The second upload is the current one, so its failure clears the preview and keeps the photo
  // for a retry. The first then succeeds, but its object is no longer the one in the state, so its
  // URL is dropped and STORED remains.
  await endSecond(FAILED);
  await endFirst(UPLOADED);
  expect(evaluate()).toMatchObject({ shownAvatar: STORED, hasChanges: false });

  jest.mocked(uploadAccountAvatar).mockResolvedValueOnce(UPLOADED);
  await editor.retryUpload();
  expect(jest.mocked(uploadAccountAvatar).mock.lastCall?.[0].uri).toBe('file:///second.jpg');
  expect(evaluate()).toMatchObject({ shownAvatar: UPLOADED.publicUrl, canSave: true });
});

// Choosing a system avatar removes the upload from the state, so neither a late success nor a late
// failure may touch the form.
test.each([UPLOADED, FAILED])(
  'keeps an avatar that is chosen during an upload (%j)',
  async (result) => {
    const { editor, evaluate } = await editorOf();
    const end = await beginUpload(editor, 'file:///photo.jpg');
    editor.chooseSystemAvatar(SYSTEM);
    await end(result);
    expect(evaluate()).toMatchObject({ shownAvatar: SYSTEM, canSave: true });
    expect(editor.state.read().failedUpload).toBeUndefined();
  },
);

// The strict comparison also proves that the coach's empty name is left out of the request, since
// a displayName key holding undefined would not match.
test.each([
  ['coach', [[{ avatarUrl: SYSTEM, preferredLanguage: 'en' }]]],
  ['student_parent', []],
])('only a coach saves without a display name (%s)', async (role, calls) => {
  const { editor } = await editorOf({ role, displayName: '' });
  editor.chooseSystemAvatar(SYSTEM);
  // The first call sets saving before it awaits anything, so the second returns early and the
  // coach's row expects one request, not two.
  await Promise.all([editor.save('en'), editor.save('en')]);
  expect(jest.mocked(saveAccountProfile).mock.calls).toStrictEqual(calls);
});

test('reports a save that fails after the user has left', async () => {
  const { editor } = await editorOf();
  jest.mocked(saveAccountProfile).mockResolvedValue({ ...FAILED, status: 500 });
  const onNotice = jest.fn();
  const leave = editor.onNotice(onNotice);
  editor.setName('Mia Snow');
  const saving = editor.save('en');
  // The listener is removed while the request is pending. The notice still arrives because save
  // took hold of the listener before sending.
  leave();
  await saving;
  expect(onNotice.mock.calls).toEqual([['saveFailed']]);
});

test('a save whose response was lost counts as saved if the server has stored it', async () => {
  const { editor, evaluate } = await editorOf();
  // What the server holds after the lost save: the loaded profile with the new name. With it the
  // form has no changes left, which is how save concludes that it succeeded.
  const data = { ...editor.state.read().profile, displayName: 'Mia Snow' } as AccountProfile;
  jest.mocked(saveAccountProfile).mockResolvedValue({ ...FAILED, status: 0 });
  jest.mocked(fetchAccountProfile).mockResolvedValue({ ok: true, data });
  const onNotice = jest.fn();
  editor.onNotice(onNotice);
  editor.setName('Mia Snow');
  await editor.save('en');
  expect(onNotice.mock.calls).toEqual([['saved']]);
  // The old name now counts as a change, which shows that the stored profile has become the one to
  // compare with.
  editor.setName('Mia');
  expect(evaluate()).toMatchObject({ canSave: true });
});

test('a profile that was requested before a save does not replace the saved one', async () => {
  const { editor } = await editorOf();
  const older = await fetchAccountProfile();
  // The placeholder only satisfies the compiler. The promise below runs its callback at once, so
  // endLoad is the real resolve function before it is used.
  let endLoad: (result: typeof older) => void = () => undefined;
  jest.mocked(fetchAccountProfile).mockReturnValue(new Promise((resolve) => (endLoad = resolve)));
  const loading = editor.load();
  editor.setName('Mia Snow');
  const data = { displayName: 'Mia Snow' };
  jest.mocked(saveAccountProfile).mockResolvedValue({ ok: true, data });
  await editor.save('en');
  // The old profile arrives last. If it were accepted, the name would look unedited next to the
  // saved "Mia Snow" and would fall back to "Mia".
  endLoad(older);
  await loading;
  expect(editor.state.read()).toMatchObject({ name: 'Mia Snow', profile: data });
});
