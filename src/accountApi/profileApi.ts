import { countOf, type Fields, fieldsOf, textOf, textOrNull } from '@/domain/fields';

import { callAccountRecord } from './callAccountApi';

/** What the account's home page shows. */
export interface AccountBootstrap {
  points: { available: number; expiring: number; earliestExpiry: string | null };
  savedCount: number;
  account: { displayName: string; avatarUrl: string | null };
}

export interface AccountProfile {
  role: string;
  displayName: string;
  /** The coach's public name; empty for other users. */
  publicName: string;
  /** An absolute address or a path on the web origin. */
  avatarUrl: string | null;
  email: string | null;
  emailVerified: boolean;
  phone: string | null;
  phoneVerified: boolean;
}

/** The profile fields in the response to a change, to be passed to `mergeAccountProfile`. */
export type AccountProfileChanges = Fields;

const PROFILE_PATH = '/api/mobile/account/profile';

function readBootstrap(data: Fields): AccountBootstrap {
  const points = fieldsOf(data.points);
  const account = fieldsOf(data.account);
  return {
    points: {
      available: countOf(points.available),
      expiring: countOf(points.expiring),
      earliestExpiry: textOrNull(points.earliestExpiry),
    },
    savedCount: countOf(data.savedCount),
    account: {
      displayName: textOf(account.displayName),
      avatarUrl: textOrNull(account.avatarUrl),
    },
  };
}

function readProfile(data: Fields): AccountProfile {
  return {
    role: textOf(data.role),
    displayName: textOf(data.displayName),
    publicName: textOf(data.publicName),
    avatarUrl: textOrNull(data.avatarUrl),
    email: textOrNull(data.email),
    emailVerified: data.emailVerified === true,
    phone: textOrNull(data.phone),
    phoneVerified: data.phoneVerified === true,
  };
}

export function fetchAccountBootstrap() {
  return callAccountRecord(readBootstrap, '/api/mobile/account/bootstrap');
}

export function fetchAccountProfile() {
  return callAccountRecord(readProfile, PROFILE_PATH);
}

export function saveAccountProfile(changes: {
  /** If omitted, the name stays unchanged. */
  displayName?: string;
  avatarUrl: string | null;
  preferredLanguage: string;
}) {
  const request = { method: 'PATCH', body: changes };
  return callAccountRecord<AccountProfileChanges>((data) => data, PROFILE_PATH, request);
}

/** Returns the profile after a change; fields that the server left out stay unchanged. */
export function mergeAccountProfile(
  profile: AccountProfile,
  changes: AccountProfileChanges,
): AccountProfile {
  return readProfile({ ...profile, ...changes });
}
