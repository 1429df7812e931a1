import { countOf, type Fields, fieldsOf, textOf, textOrNull } from '@/domain/fields';

import { callAccountRecord } from './accountApi';

/** What the account's home page shows. */
export interface AccountBootstrap {
  points: { available: number; expiring: number; earliestExpiry: string | null };
  savedCount: number;
  account: { displayName: string; avatarUrl: string | null };
}

export interface AccountProfile {
  role: string;
  displayName: string;
  /** The name that a coach has in public; empty for others. */
  publicName: string;
  /** An absolute address or a path on the web origin. */
  avatarUrl: string | null;
  email: string | null;
  emailVerified: boolean;
  phone: string | null;
  phoneVerified: boolean;
}

/** Fields of a profile as the server answers a change, for `mergeAccountProfile`. */
export type AccountProfileChanges = Fields;

const PROFILE_PATH = '/api/mobile/account/profile';

function readBootstrap(answer: Fields): AccountBootstrap {
  const points = fieldsOf(answer.points);
  const account = fieldsOf(answer.account);
  return {
    points: {
      available: countOf(points.available),
      expiring: countOf(points.expiring),
      earliestExpiry: textOrNull(points.earliestExpiry),
    },
    savedCount: countOf(answer.savedCount),
    account: {
      displayName: textOf(account.displayName),
      avatarUrl: textOrNull(account.avatarUrl),
    },
  };
}

function readProfile(answer: Fields): AccountProfile {
  return {
    role: textOf(answer.role),
    displayName: textOf(answer.displayName),
    publicName: textOf(answer.publicName),
    avatarUrl: textOrNull(answer.avatarUrl),
    email: textOrNull(answer.email),
    emailVerified: answer.emailVerified === true,
    phone: textOrNull(answer.phone),
    phoneVerified: answer.phoneVerified === true,
  };
}

export function fetchAccountBootstrap() {
  return callAccountRecord(readBootstrap, '/api/mobile/account/bootstrap');
}

export function fetchAccountProfile() {
  return callAccountRecord(readProfile, PROFILE_PATH);
}

export function saveAccountProfile(changes: {
  /** Left out, the name stays as it is. */
  displayName?: string;
  avatarUrl: string | null;
  preferredLanguage: string;
}) {
  const request = { method: 'PATCH', body: JSON.stringify(changes) };
  return callAccountRecord<AccountProfileChanges>((answer) => answer, PROFILE_PATH, request);
}

/** The profile after a change: what the server did not name stays as it was. */
export function mergeAccountProfile(
  profile: AccountProfile,
  changes: AccountProfileChanges,
): AccountProfile {
  return readProfile({ ...profile, ...changes });
}
