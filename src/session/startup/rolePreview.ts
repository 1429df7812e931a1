import { DAY_MS, isWithinLast } from '@/domain/durations';
import { fieldsOf } from '@/domain/fields';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

import type { UserRole } from '../auth/userRole';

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
  readonly schema: number;
  readonly userId: string;
  readonly role: DegradableRole;
  /** When the server confirmed the role, according to the device's clock. */
  readonly verifiedAt: number;
  readonly expiresAt: number;
}

/** The record of one schema. It is usable only for the given user, and for a day. */
function recordOf(userId: string, schema: 1 | 2) {
  return new StoredRecord({
    name: `alpinix.startup-role.v${schema}`,
    read(stored): StartupRolePreview | undefined {
      const preview = fieldsOf(stored);
      const { role, verifiedAt, expiresAt } = preview;
      const isValid =
        (preview.schema === schema || preview.schema === STARTUP_ROLE_CACHE_SCHEMA) &&
        preview.userId === userId &&
        typeof verifiedAt === 'number' &&
        typeof expiresAt === 'number' &&
        isWithinLast(STARTUP_ROLE_CACHE_TTL_MS, verifiedAt) &&
        expiresAt - verifiedAt === STARTUP_ROLE_CACHE_TTL_MS;
      return isValid && isDegradableStartupRole(role)
        ? { schema, userId, role, verifiedAt, expiresAt }
        : undefined;
    },
  });
}

/**
 * Returns the role that the server last confirmed for this user, unless that was over a day ago.
 * Never rejects.
 */
export async function readStartupRolePreview(userId: string): Promise<UserRole | null> {
  const preview = await recordOf(userId, 2).read();
  if (preview) return preview.role;
  const old = await recordOf(userId, 1).read();
  if (!old) return null;
  await writeStartupRolePreview(userId, old.role, old.verifiedAt);
  await recordOf(userId, 1).remove();
  return old.role;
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
  await recordOf(userId, schema).write({ schema, userId, role, verifiedAt, expiresAt });
}

export async function clearStartupRolePreview(): Promise<void> {
  await Promise.all([recordOf('', 2).remove(), recordOf('', 1).remove()]);
}
