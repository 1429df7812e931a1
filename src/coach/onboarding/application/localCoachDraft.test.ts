import { keyValueStore } from '@/platform/keyValueStore';
import { secretStore } from '@/platform/secretStore';

import { EMPTY_DRAFT, readCoachDraft } from './coachDraft';
import { clearLocalCoachDraft, loadLocalCoachDraft, saveLocalCoachDraft } from './localCoachDraft';

const IDENTITY = { realName: 'Noah Berg', documentNumber: 'AB 123', nationality: 'SE' };
const record = (identity = {}, draftVersion = 1) => ({
  coachUserId: 'noah',
  draft: readCoachDraft({ identity: { ...IDENTITY, ...identity } }),
  saved: readCoachDraft({ identity: IDENTITY }),
  sent: EMPTY_DRAFT,
  draftVersion,
  pendingUploads: [],
});
const storedIdentity = async () => (await loadLocalCoachDraft())?.draft.identity;

afterEach(async () => {
  jest.restoreAllMocks();
  await clearLocalCoachDraft();
});

test('encrypts the name and the document number, but only when they change', async () => {
  const encrypt = jest.spyOn(secretStore, 'setItem');
  await saveLocalCoachDraft(record());
  await saveLocalCoachDraft(record({ nationality: 'NO' }));
  expect(encrypt).toHaveBeenCalledTimes(1);
  expect(await keyValueStore.getItem('coach-launch-draft-v1')).not.toMatch(/Noah|AB 123/);
  expect(await storedIdentity()).toEqual({ ...IDENTITY, nationality: 'NO' });
});

test('if encryption fails, stores neither old nor unencrypted values of the name and the number', async () => {
  await saveLocalCoachDraft(record());
  jest.spyOn(secretStore, 'setItem').mockRejectedValue(new Error('locked'));
  await saveLocalCoachDraft(record({ realName: 'Noah B' }));
  expect(await storedIdentity()).toStrictEqual({ nationality: 'SE' });
});

test('ignores encrypted values that belong to another version of the draft', async () => {
  await saveLocalCoachDraft(record());
  jest.spyOn(secretStore, 'setItem').mockResolvedValue();
  await saveLocalCoachDraft(record({}, 2));
  expect(await storedIdentity()).toStrictEqual({ nationality: 'SE' });
});

test('no pending write restores a deleted draft', async () => {
  const first = saveLocalCoachDraft(record());
  await Promise.resolve();
  await Promise.all([first, saveLocalCoachDraft(record({}, 2)), clearLocalCoachDraft()]);
  expect(await loadLocalCoachDraft()).toBeNull();
  expect(await secretStore.getItem('coach-launch-identity-v1')).toBeNull();
});
