import { DAY_MS } from '@/domain/durations';
import { fieldsOf } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';

import type { UserRole } from '../auth/userRole';

export const STARTUP_ROLE_CACHE_KEY = 'alpinix.startup-role.v2';
const LEGACY_CACHE_KEY = 'alpinix.startup-role.v1';
const STARTUP_ROLE_CACHE_SCHEMA = 2;
export const STARTUP_ROLE_CACHE_TTL_MS = DAY_MS;

/**
 * The roles with which the app may start before the server responds. Administrators always wait.
 */
type DegradableRole = Exclude<UserRole, 'admin'>;

function isDegradableStartupRole(role: unknown): role is DegradableRole {
  return role === 'student_parent' || role === 'coach';
}

interface StartupRolePreview {
  readonly role: DegradableRole;
  /** When the server confirmed the role, according to the device's clock. */
  readonly verifiedAt: number;
}

/** Returns a stored preview if it is valid for this user at this time. */
function parsePreview(
  text: string,
  userId: string,
  now: number,
  schemas: readonly unknown[],
): StartupRolePreview | undefined {
  const preview = fieldsOf(JSON.parse(text));
  const { role, verifiedAt, expiresAt } = preview;
  const isValid =
    schemas.includes(preview.schema) &&
    preview.userId === userId &&
    typeof verifiedAt === 'number' &&
    typeof expiresAt === 'number' &&
    verifiedAt <= now &&
    expiresAt > now &&
    expiresAt - verifiedAt === STARTUP_ROLE_CACHE_TTL_MS;
  return isValid && isDegradableStartupRole(role) ? { role, verifiedAt } : undefined;
}

/**
 * Returns the role that the server last confirmed for this user, unless that was over a day ago.
 * Never rejects.
 */
export async function readStartupRolePreview(userId: string): Promise<UserRole | null> {
  const now = Date.now();
  try {
    const text = await keyValueStore.getItem(STARTUP_ROLE_CACHE_KEY);
    if (text) {
      const preview = parsePreview(text, userId, now, [STARTUP_ROLE_CACHE_SCHEMA]);
      if (!preview) await clearStartupRolePreview();
      return preview?.role ?? null;
    }
    const legacyText = await keyValueStore.getItem(LEGACY_CACHE_KEY);
    if (!legacyText) return null;
    const preview = parsePreview(legacyText, userId, now, [1, STARTUP_ROLE_CACHE_SCHEMA]);
    if (preview) await writeStartupRolePreview(userId, preview.role, preview.verifiedAt);
    await keyValueStore.removeItem(LEGACY_CACHE_KEY);
    return preview?.role ?? null;
  } catch {
    return null;
  }
}

/**
 * Stores a role that the server has just confirmed. A role that must not be stored clears the
 * cache.
 */
export async function writeStartupRolePreview(
  userId: string,
  role: UserRole,
  verifiedAt = Date.now(),
): Promise<void> {
  if (!isDegradableStartupRole(role)) return clearStartupRolePreview();
  const schema = STARTUP_ROLE_CACHE_SCHEMA;
  const expiresAt = verifiedAt + STARTUP_ROLE_CACHE_TTL_MS;
  const text = JSON.stringify({ schema, userId, role, verifiedAt, expiresAt });
  await keyValueStore.setItem(STARTUP_ROLE_CACHE_KEY, text).catch(() => undefined);
}

export async function clearStartupRolePreview(): Promise<void> {
  const keys = [STARTUP_ROLE_CACHE_KEY, LEGACY_CACHE_KEY];
  await Promise.allSettled(keys.map((key) => keyValueStore.removeItem(key)));
}
