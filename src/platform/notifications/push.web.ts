// Browsers cannot use the phones' push service. Instead, a relay at the page's own origin, which
// the local backend provides, sends the messages, and the browser's notifications replace the tray.
import { randomUuid } from '../randomUuid';
import type { Push, PushNotification, PushPermission } from './pushContract';

const RELAY = '/push-relay';
const DEVICE_KEY = 'tarnova:push-device';
/** Tests dispatch a tap as this event, and store the tap that launched the app under this key. */
const TAP = 'tarnova:push-tap';

const receivers = new Set<() => void>();
const tray = new Map<Notification, PushNotification>();
let relayCheck: Promise<unknown> | undefined;
let stream: EventSource | undefined;

/** Also rejects without a relay, because other servers respond with the app's HTML page. */
async function requestRelay(
  path: string,
  request: RequestInit = {},
): Promise<Record<string, unknown>> {
  const response = await fetch(RELAY + path, request);
  if (!response.ok) throw new Error('push_relay_unavailable');
  return response.json();
}

function permissionOf(permission: NotificationPermission): PushPermission {
  return { granted: permission === 'granted', canAskAgain: permission === 'default' };
}

function deviceId(): string {
  const id = localStorage.getItem(DEVICE_KEY) ?? randomUuid();
  localStorage.setItem(DEVICE_KEY, id);
  return id;
}

function show(message: PushNotification & { title: string; body: string }): void {
  receivers.forEach((receiver) => receiver());
  // The tag prevents duplicates when several tabs are open.
  const notification = new Notification(message.title, { body: message.body, tag: message.id });
  tray.set(notification, message);
  notification.addEventListener('close', () => tray.delete(notification));
  notification.addEventListener('click', () => {
    notification.close();
    window.focus();
    window.dispatchEvent(new CustomEvent(TAP, { detail: message }));
  });
}

function listenForMessages(token: string): void {
  if (stream && stream.readyState !== EventSource.CLOSED) return;
  stream = new EventSource(`${RELAY}/messages?token=${encodeURIComponent(token)}`);
  stream.addEventListener('message', ({ data }: MessageEvent<string>) => show(JSON.parse(data)));
}

export const push: Push = {
  /** Browsers have no channels, so this only checks that there is a relay. */
  async createPrivateChannel() {
    relayCheck ??= requestRelay('').finally(() => (relayCheck = undefined));
    await relayCheck;
  },
  readPermission: async () => permissionOf(Notification.permission),
  requestPermission: async () => permissionOf(await Notification.requestPermission()),
  async token(projectId) {
    const body = JSON.stringify({ projectId, deviceId: deviceId() });
    const { token } = await requestRelay('/tokens', { method: 'POST', body });
    if (typeof token !== 'string') throw new Error('push_relay_unavailable');
    listenForMessages(token);
    return token;
  },

  async dropToken() {
    stream?.close();
    stream = undefined;
    localStorage.removeItem(DEVICE_KEY);
  },

  showWhileOpen: () => () => undefined,
  onReceived(listener) {
    receivers.add(listener);
    return () => receivers.delete(listener);
  },
  onTap(listener) {
    const handleTap = (event: Event) => {
      if (event instanceof CustomEvent) listener(event.detail);
    };
    window.addEventListener(TAP, handleTap);
    return () => window.removeEventListener(TAP, handleTap);
  },
  onTokenChange: () => () => undefined,

  lastTap: async () => JSON.parse(sessionStorage.getItem(TAP) ?? 'null'),
  clearLastTap: async () => sessionStorage.removeItem(TAP),
  shown: async () => [...tray.values()],
  dismiss: async (notifications) =>
    tray.forEach((shown, notification) => notifications.includes(shown) && notification.close()),
  clearTray: async () => tray.forEach((_, notification) => notification.close()),
};
