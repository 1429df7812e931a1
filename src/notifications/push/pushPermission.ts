import { push } from '@/platform/notifications/push';
import type { PushChannel } from '@/platform/notifications/pushContract';

export type PushPermissionState = 'granted' | 'denied' | 'undetermined' | 'unavailable';

const lightColor = '#075FA8';
const BOOKINGS = {
  name: 'Bookings and service updates',
  vibrationPattern: [0, 250, 180, 250],
  lightColor,
};
const MESSAGES = { name: 'Messages', vibrationPattern: [0, 200, 120, 200], lightColor };

/** The server names one of these with each notification. */
const CHANNELS: PushChannel[] = [
  { id: 'bookings', ...BOOKINGS },
  { id: 'messages', ...MESSAGES },
  { id: 'bookings-private-v1', ...BOOKINGS },
  { id: 'messages-private-v1', ...MESSAGES },
];

let channelCreation: Promise<void> | undefined;

/** Creates the channels once per start of the app, and again after a failure. */
export function ensureAndroidPrivateChannels(): Promise<void> {
  channelCreation ??= Promise.all(CHANNELS.map((one) => push.createPrivateChannel(one))).then(
    () => undefined,
    (cause: unknown) => {
      channelCreation = undefined;
      throw new Error('PUSH_PRIVATE_CHANNEL_INITIALIZATION_FAILED', { cause });
    },
  );
  return channelCreation;
}

/** Never fails: returns `unavailable` if the permission cannot be read. */
export async function getPushPermissionState(): Promise<PushPermissionState> {
  try {
    await ensureAndroidPrivateChannels();
    const { granted, canAskAgain } = await push.readPermission();
    if (granted) return 'granted';
    return canAskAgain ? 'undetermined' : 'denied';
  } catch {
    return 'unavailable';
  }
}
