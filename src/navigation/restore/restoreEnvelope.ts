import { fieldsOf, oneOf, parseJson } from '@/domain/fields';

import { TABS } from '../routes';
import { type AnyTabPage, buildSafeInitialState } from '../tabPages';
import { selectSafeNavigationDestination } from './safeDestination';

const NAVIGATION_RESTORE_SCHEMA = 1;
const TENANT = 'tarnova';
const NAVIGATION_RESTORE_TTL_MS = 7 * 24 * 60 * 60 * 1000;
const MAX_CLOCK_LEAD_MS = 5 * 60 * 1000;
const NAVIGATION_RESTORE_MAX_BYTES = 4096;

/** The owner of a record. Records of other users or app versions are never opened. */
export interface RestoreIdentity {
  /** Created by `createNavigationScope`. */
  scope: string;
  role: string | null;
  appVersion: string;
}

export const PUBLIC_SCOPE = 'public';

function viewerOf({ scope, role }: RestoreIdentity) {
  return { role, authenticated: scope !== PUBLIC_SCOPE };
}

function buildEnvelope(
  { scope, role, appVersion }: RestoreIdentity,
  createdAt: number,
  page: unknown,
) {
  return {
    schema: NAVIGATION_RESTORE_SCHEMA,
    appVersion,
    tenant: TENANT,
    scope,
    role,
    createdAt,
    expiresAt: createdAt + NAVIGATION_RESTORE_TTL_MS,
    destination: page,
  };
}

function isTooLong(text: string): boolean {
  return new TextEncoder().encode(text).length > NAVIGATION_RESTORE_MAX_BYTES;
}

/**
 * Returns the record of a navigation state: null when it is too long, undefined when the state must
 * not be stored.
 */
export function envelopeOf(
  state: unknown,
  identity: RestoreIdentity,
  now: number,
): string | null | undefined {
  const destination = selectSafeNavigationDestination(state, viewerOf(identity));
  if (!destination) return undefined;
  const text = JSON.stringify(buildEnvelope(identity, now, destination));
  return isTooLong(text) ? null : text;
}

/** Accepts a stored page only if the app would store exactly the same text for it today. */
function readPage(stored: unknown, identity: RestoreIdentity): AnyTabPage | undefined {
  const { tab: name, screen, params } = fieldsOf(stored);
  const tab = oneOf(TABS, name);
  if (!tab) return undefined;
  const page = {
    tab,
    screen: typeof screen === 'string' ? screen : undefined,
    params: typeof params === 'object' && params !== null ? params : undefined,
  };
  const canonical = selectSafeNavigationDestination(
    buildSafeInitialState(page),
    viewerOf(identity),
  );
  return JSON.stringify(canonical) === JSON.stringify(stored) ? page : undefined;
}

/** Returns the page of a stored record, if all its fields are valid. */
export function pageInEnvelope(
  text: string,
  identity: RestoreIdentity,
  now: number,
): AnyTabPage | undefined {
  if (isTooLong(text)) return undefined;
  const stored = fieldsOf(parseJson(text));
  const { createdAt, destination } = stored;
  if (typeof createdAt !== 'number') return undefined;
  const expected = buildEnvelope(identity, createdAt, destination);
  const isGenuine =
    Object.keys(stored).length === Object.keys(expected).length &&
    Object.entries(expected).every(([key, value]) => stored[key] === value);
  const isCurrent = createdAt <= now + MAX_CLOCK_LEAD_MS && expected.expiresAt > now;
  return isGenuine && isCurrent ? readPage(destination, identity) : undefined;
}
