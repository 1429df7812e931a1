import { fieldsOf, oneOf, parseJson } from '@/domain/fields';

import { TABS } from '../routes';
import { type AnyTabPage, stateAtTabPage } from '../tabPages';
import { selectSafeNavigationDestination } from './safeDestination';

const SCHEMA = 1;
const TENANT = 'tarnova';
const TTL_MS = 7 * 24 * 60 * 60 * 1000;
const MAX_CLOCK_LEAD_MS = 5 * 60 * 1000;
const MAX_BYTES = 4096;

/** Whose record it is. One that is anybody else's, or another version's, is never opened. */
export interface RestoreIdentity {
  /** As createNavigationScope gives it. */
  scope: string;
  role: string | null;
  appVersion: string;
}

export const PUBLIC_SCOPE = 'public';

function viewerOf({ scope, role }: RestoreIdentity) {
  return { role, authenticated: scope !== PUBLIC_SCOPE };
}

function seal({ scope, role, appVersion }: RestoreIdentity, createdAt: number, page: unknown) {
  return {
    schema: SCHEMA,
    appVersion,
    tenant: TENANT,
    scope,
    role,
    createdAt,
    expiresAt: createdAt + TTL_MS,
    destination: page,
  };
}

function isTooLong(text: string): boolean {
  return new TextEncoder().encode(text).length > MAX_BYTES;
}

/** The record of a navigation state: null when it is too long, undefined when there must be none. */
export function envelopeOf(
  state: unknown,
  identity: RestoreIdentity,
  now: number,
): string | null | undefined {
  const destination = selectSafeNavigationDestination(state, viewerOf(identity));
  if (!destination) return undefined;
  const text = JSON.stringify(seal(identity, now, destination));
  return isTooLong(text) ? null : text;
}

/** A stored page counts only if it is, to the letter, what would be written for it today. */
function readPage(stored: unknown, identity: RestoreIdentity): AnyTabPage | undefined {
  const { tab: name, screen, params } = fieldsOf(stored);
  const tab = oneOf(TABS, name);
  if (!tab) return undefined;
  const page = {
    tab,
    screen: typeof screen === 'string' ? screen : undefined,
    params: typeof params === 'object' && params !== null ? params : undefined,
  };
  const canonical = selectSafeNavigationDestination(stateAtTabPage(page), viewerOf(identity));
  return JSON.stringify(canonical) === JSON.stringify(stored) ? page : undefined;
}

/** The page of a stored record, if every field of it is in order. */
export function pageInEnvelope(
  text: string,
  identity: RestoreIdentity,
  now: number,
): AnyTabPage | undefined {
  if (isTooLong(text)) return undefined;
  const stored = fieldsOf(parseJson(text));
  const { createdAt, destination } = stored;
  if (typeof createdAt !== 'number') return undefined;
  const sealed = seal(identity, createdAt, destination);
  const isGenuine =
    Object.keys(stored).length === Object.keys(sealed).length &&
    Object.entries(sealed).every(([key, value]) => stored[key] === value);
  const isCurrent = createdAt <= now + MAX_CLOCK_LEAD_MS && sealed.expiresAt > now;
  return isGenuine && isCurrent ? readPage(destination, identity) : undefined;
}
