import { type Fields, fieldsOf, numberOf, recordsOf, textOf } from '@/domain/fields';
import { keyValueStore, type TextStore } from '@/platform/keyValueStore';
import { oneByOne } from '@/platform/oneByOne';
import { secretStore } from '@/platform/secretStore';

import { type PendingCertificateUpload, readPendingUpload } from '../certificates/pendingUpload';
import { type CoachDraft, readCoachDraft } from './coachDraft';
import type { DraftState } from './versionedDraft';

/** The application as the screen shows it, saved or not. A device keeps one. */
export interface LocalCoachDraft extends DraftState {
  pendingUploads: readonly PendingCertificateUpload[];
}

const DRAFT_KEY = 'coach-launch-draft-v1';
/** The legal name and the document number, which must not lie in the clear. */
const SECRET_KEY = 'coach-launch-identity-v1';

/** A slow write must not land after the removal, nor after a newer one. */
const inTurn = oneByOne();
let unwritten: LocalCoachDraft | undefined;
let newest: LocalCoachDraft | undefined;
/** Encrypting is slow, and most changes are to something else. */
let writtenSecret: string | undefined;

async function readRecord(store: TextStore, key: string): Promise<Fields> {
  try {
    return fieldsOf(JSON.parse((await store.getItem(key)) ?? 'null'));
  } catch {
    return {};
  }
}

/** The record that was saved last while the app runs; nothing once it was cleared. */
export const newestLocalCoachDraft = () => newest;

/** A draft in two parts, for the two stores. */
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
    // What was typed earlier must not pass for what was typed last.
    await secretStore.removeItem(SECRET_KEY);
  }
}

/** Of the records that arrive during a write only the newest is written. Never fails. */
export function saveLocalCoachDraft(record: LocalCoachDraft): Promise<void> {
  unwritten = record;
  newest = record;
  return inTurn(async () => {
    if (!unwritten) return;
    const { coachUserId, draftVersion, pendingUploads, ...copies } = unwritten;
    unwritten = undefined;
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

/** Never fails. */
export function clearLocalCoachDraft(): Promise<void> {
  unwritten = undefined;
  newest = undefined;
  return inTurn(async () => {
    writtenSecret = undefined;
    await Promise.allSettled([
      keyValueStore.removeItem(DRAFT_KEY),
      secretStore.removeItem(SECRET_KEY),
    ]);
  });
}
