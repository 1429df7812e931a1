import { DAY_MS, isWithinLast } from '@/domain/durations';
import { type Fields, fieldsOf, numberOf } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';
import { randomUuid } from '@/platform/randomUuid';

/** The data that the server receives about this device. */
export interface PushDevice {
  pushToken: string;
  platform: 'android';
  appVersion: string | null;
  deviceName: string | null;
  installationId: string;
}

/**
 * The device data that was last sent for a user. The time of the server's response is
 * `registeredAt`, which is missing until then.
 */
type LocalPushRegistration = Fields & Pick<PushDevice, 'installationId' | 'pushToken'>;

const INSTALLATION_KEY = '@tarnova/push-installation-id/v1';
const RECORDS = '@tarnova/push-registration/v1/';
const RANDOM_UUID = /^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/i;
const FRESH_MS = DAY_MS;

const keyOf = (userId: string) => `${RECORDS}${userId}`;

/** The id is created once for the device, and is the same for all its users. */
export async function readOrCreateInstallationId(): Promise<string> {
  const stored = await keyValueStore.getItem(INSTALLATION_KEY);
  if (stored && RANDOM_UUID.test(stored)) return stored;
  const id = randomUuid();
  await keyValueStore.setItem(INSTALLATION_KEY, id);
  return id;
}

/** Returns null if the record cannot be read. */
export async function readRegistration(userId: string): Promise<LocalPushRegistration | null> {
  try {
    const record = fieldsOf(JSON.parse((await keyValueStore.getItem(keyOf(userId))) ?? 'null'));
    const { installationId, pushToken } = record;
    const isWhole = typeof installationId === 'string' && typeof pushToken === 'string';
    return isWhole ? { ...record, installationId, pushToken } : null;
  } catch {
    return null;
  }
}

export function writeRegistration(
  userId: string,
  device: PushDevice,
  registeredAt?: number,
): Promise<void> {
  return keyValueStore.setItem(keyOf(userId), JSON.stringify({ ...device, registeredAt }));
}

/** Returns the users that this device is still registered for, without the excepted one. */
export async function registeredUsers(except?: string): Promise<string[]> {
  const keys = await keyValueStore.getAllKeys();
  return keys
    .filter((key) => key.startsWith(RECORDS))
    .map((key) => key.slice(RECORDS.length))
    .filter((userId) => userId !== except);
}

export async function removeRegistrations(userIds: readonly string[]): Promise<void> {
  // The phone's key-value store does not accept an empty list.
  if (userIds.length > 0) await keyValueStore.multiRemove(userIds.map(keyOf));
}

/** Returns whether the server has received exactly this data within the last day. */
export function isFresh(record: LocalPushRegistration | null, device: PushDevice): boolean {
  const registeredAt = numberOf(record?.registeredAt);
  if (!record || registeredAt === undefined) return false;
  const isSame = Object.entries(device).every(([name, value]) => record[name] === value);
  return isSame && isWithinLast(FRESH_MS, registeredAt);
}
