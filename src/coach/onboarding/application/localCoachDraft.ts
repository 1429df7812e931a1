import { type Fields, fieldsOf, numberOf, recordsOf, textOf } from '@/domain/fields';
import { keyValueStore, type TextStore } from '@/platform/keyValueStore';
import { oneByOne } from '@/platform/oneByOne';
import { secretStore } from '@/platform/secretStore';

import { type PendingCertificateUpload, readPendingUpload } from '../certificates/pendingUpload';
import { type CoachDraft, readCoachDraft } from './coachDraft';

/** The application as the screen shows it, saved or not. A device keeps one. */
export interface LocalCoachDraft {
  coachUserId: string;
  draft: CoachDraft;
  /** The server's version that it is based on. */
  draftVersion: number;
  pendingUploads: readonly PendingCertificateUpload[];
}

const DRAFT_KEY = 'coach-launch-draft-v1';
/** The legal name and the document number, which must not lie in the clear. */
const SECRET_KEY = 'coach-launch-identity-v1';

/** A slow write must not land after the removal, nor after a newer one. */
const inTurn = oneByOne();
let unwritten: LocalCoachDraft | undefined;
/** Encrypting is slow, and most changes are to something else. */
let writtenSecret: string | undefined;

async function readRecord(store: TextStore, key: string): Promise<Fields> {
  try {
    return fieldsOf(JSON.parse((await store.getItem(key)) ?? 'null'));
  } catch {
    return {};
  }
}

/** What cannot be read counts as not there. */
export function loadLocalCoachDraft(): Promise<LocalCoachDraft | null> {
  return inTurn(async () => {
    writtenSecret = undefined;
    const [plain, secret] = await Promise.all([
      readRecord(keyValueStore, DRAFT_KEY),
      readRecord(secretStore, SECRET_KEY),
    ]);
    const draftVersion = numberOf(plain.draftVersion);
    if (draftVersion === undefined) return null;
    const belongs =
      secret.coachUserId === plain.coachUserId && secret.draftVersion === draftVersion;
    const { realName, documentNumber }: Fields = belongs ? secret : {};
    const draft = fieldsOf(plain.draft);
    const identity = { ...fieldsOf(draft.identity), realName, documentNumber };
    return {
      coachUserId: textOf(plain.coachUserId),
      draft: readCoachDraft({ ...draft, identity }),
      draftVersion,
      pendingUploads: recordsOf(plain.pendingUploads).map(readPendingUpload),
    };
  });
}

async function writeSecret(text: string) {
  if (text === writtenSecret) return;
  writtenSecret = undefined;
  try {
    await secretStore.setItem(SECRET_KEY, text);
    writtenSecret = text;
  } catch {
    // What was typed earlier must not pass for what was typed last.
    await secretStore.removeItem(SECRET_KEY);
  }
}

/** Of the records that arrive during a write only the newest is written. Never fails. */
export function saveLocalCoachDraft(record: LocalCoachDraft): Promise<void> {
  unwritten = record;
  return inTurn(async () => {
    if (!unwritten) return;
    const { coachUserId, draftVersion, draft, pendingUploads } = unwritten;
    unwritten = undefined;
    const { realName, documentNumber, ...identity } = draft.identity;
    const plain = {
      coachUserId,
      draft: { ...draft, identity },
      draftVersion,
      pendingUploads,
      updatedAt: new Date().toISOString(),
    };
    await Promise.allSettled([
      writeSecret(JSON.stringify({ coachUserId, draftVersion, realName, documentNumber })),
      keyValueStore.setItem(DRAFT_KEY, JSON.stringify(plain)),
    ]);
  });
}

/** Never fails. */
export function clearLocalCoachDraft(): Promise<void> {
  unwritten = undefined;
  return inTurn(async () => {
    writtenSecret = undefined;
    await Promise.allSettled([
      keyValueStore.removeItem(DRAFT_KEY),
      secretStore.removeItem(SECRET_KEY),
    ]);
  });
}
