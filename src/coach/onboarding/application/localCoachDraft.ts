import { type Fields, fieldsOf, numberOf, recordsOf, textOf } from '@/domain/fields';
import { keyValueStore, type TextStore } from '@/platform/keyValueStore';
import { oneByOne } from '@/platform/oneByOne';
import { secretStore } from '@/platform/secretStore';

import { type PendingCertificateUpload, readPendingUpload } from '../certificates/pendingUpload';
import { type CoachDraft, readCoachDraft } from './coachDraft';
import type { DraftState } from './VersionedDraft';

/** The application as it is displayed, including unsaved edits. A device stores only one. */
export interface LocalCoachDraft extends DraftState {
  pendingUploads: readonly PendingCertificateUpload[];
}

const DRAFT_KEY = 'coach-launch-draft-v1';
/** The legal name and the document number, which must be encrypted. */
const SECRET_KEY = 'coach-launch-identity-v1';

/**
 * Runs one operation at a time, so that a slow write cannot overwrite a newer one or undo a
 * deletion.
 */
const enqueue = oneByOne();
let pendingDraft: LocalCoachDraft | undefined;
let newest: LocalCoachDraft | undefined;
/**
 * Avoids encrypting the same text again: encryption is slow, and most edits change other fields.
 */
let writtenSecret: string | undefined;

async function readRecord(store: TextStore, key: string): Promise<Fields> {
  try {
    return fieldsOf(JSON.parse((await store.getItem(key)) ?? 'null'));
  } catch {
    return {};
  }
}

/**
 * Returns the draft that was last stored since the app started, or undefined after it was cleared.
 */
export const newestLocalCoachDraft = () => newest;

/** Separates the encrypted fields from the rest of the draft. */
function split({ identity, ...sections }: CoachDraft) {
  const { realName, documentNumber, ...open } = identity;
  return { open: { ...sections, identity: open }, secret: { realName, documentNumber } };
}

function joined(open: unknown, secret: unknown): CoachDraft {
  const { realName, documentNumber } = fieldsOf(secret);
  const draft = fieldsOf(open);
  const identity = { ...fieldsOf(draft.identity), realName, documentNumber };
  return readCoachDraft({ ...draft, identity });
}

/** Unreadable data is treated as missing. */
export function loadLocalCoachDraft(): Promise<LocalCoachDraft | null> {
  return enqueue(async () => {
    writtenSecret = undefined;
    const [plain, secret] = await Promise.all([
      readRecord(keyValueStore, DRAFT_KEY),
      readRecord(secretStore, SECRET_KEY),
    ]);
    const draftVersion = numberOf(plain.draftVersion);
    if (draftVersion === undefined) return null;
    const belongs =
      secret.coachUserId === plain.coachUserId && secret.draftVersion === draftVersion;
    const secrets: Fields = belongs ? secret : {};
    return {
      coachUserId: textOf(plain.coachUserId),
      draft: joined(plain.draft, secrets),
      saved: joined(plain.saved, secrets.saved),
      sent: joined(plain.sent, secrets.sent),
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
    // Without this, the old values would look like the current ones.
    await secretStore.removeItem(SECRET_KEY);
  }
}

/** If several drafts arrive during a write, only the newest one is written. Never rejects. */
export function saveLocalCoachDraft(record: LocalCoachDraft): Promise<void> {
  pendingDraft = record;
  newest = record;
  return enqueue(async () => {
    if (!pendingDraft) return;
    const { coachUserId, draftVersion, pendingUploads, ...copies } = pendingDraft;
    pendingDraft = undefined;
    const [draft, saved, sent] = [split(copies.draft), split(copies.saved), split(copies.sent)];
    const secrets = { ...draft.secret, saved: saved.secret, sent: sent.secret };
    const plain = {
      coachUserId,
      draft: draft.open,
      saved: saved.open,
      sent: sent.open,
      draftVersion,
      pendingUploads,
      updatedAt: new Date().toISOString(),
    };
    await Promise.allSettled([
      writeSecret(JSON.stringify({ coachUserId, draftVersion, ...secrets })),
      keyValueStore.setItem(DRAFT_KEY, JSON.stringify(plain)),
    ]);
  });
}

/** Never rejects. */
export function clearLocalCoachDraft(): Promise<void> {
  pendingDraft = undefined;
  newest = undefined;
  return enqueue(async () => {
    writtenSecret = undefined;
    await Promise.allSettled([
      keyValueStore.removeItem(DRAFT_KEY),
      secretStore.removeItem(SECRET_KEY),
    ]);
  });
}
