import { DAY_MS, isWithinLast } from '@/domain/durations';
import { type Fields, fieldsOf, numberOf } from '@/domain/fields';
import { randomUuid } from '@/platform/randomUuid';
import { storedIds } from '@/runtime/storage/storedIds';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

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

const RANDOM_UUID = /^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/i;
const FRESH_MS = DAY_MS;

const installation = new StoredRecord({
  name: '@tarnova/push-installation-id/v1',
  isText: true,
  read: (stored) => (typeof stored === 'string' && RANDOM_UUID.test(stored) ? stored : undefined),
});

const registrationOf = (userId: string) =>
  new StoredRecord({
    name: '@tarnova/push-registration/v1/',
    id: userId,
    read(stored): LocalPushRegistration | undefined {
      const record = fieldsOf(stored);
      const { installationId, pushToken } = record;
      const isWhole = typeof installationId === 'string' && typeof pushToken === 'string';
      return isWhole ? { ...record, installationId, pushToken } : undefined;
    },
  });

/** The id is created once for the device, and is the same for all its users. */
export async function readOrCreateInstallationId(): Promise<string> {
  const { value, isStored } = await installation.change((id) => id ?? randomUuid());
  if (!value || !isStored) throw new Error('The installation id cannot be stored.');
  return value;
}

export const readRegistration = (userId: string) => registrationOf(userId).read();

/** Rejects when the device cannot store it. */
export async function writeRegistration(
  userId: string,
  device: PushDevice,
  registeredAt?: number,
): Promise<void> {
  const isStored = await registrationOf(userId).write({ ...device, registeredAt });
  if (!isStored) throw new Error('The push registration cannot be stored.');
}

/** Returns the users that this device is still registered for, without the excepted one. */
export async function registeredUsers(except?: string): Promise<string[]> {
  const users = await storedIds('@tarnova/push-registration/v1/');
  return users.filter((userId) => userId !== except);
}

export async function removeRegistrations(userIds: readonly string[]): Promise<void> {
  await Promise.all(userIds.map((userId) => registrationOf(userId).remove()));
}

/** Returns whether the server has received exactly this data within the last day. */
export function isRecentRegistration(
  record: LocalPushRegistration | undefined,
  device: PushDevice,
): boolean {
  const registeredAt = numberOf(record?.registeredAt);
  if (!record || registeredAt === undefined) return false;
  const isSame = Object.entries(device).every(([name, value]) => record[name] === value);
  return isSame && isWithinLast(FRESH_MS, registeredAt);
}
