// Browsers have no part in the phones' push service. A relay at the page's own origin, as the local
// backend has one, stands in for it, and the browser's notifications for the tray.
import { randomUuid } from '../randomUuid';
import type { Push, PushPermission, PushTap } from './pushContract';

const RELAY = '/push-relay';
const DEVICE_KEY = 'tarnova:push-device';
/** Tests send a tap as this event, and leave one that waits at the start under this key. */
const TAP = 'tarnova:push-tap';

const receivers = new Set<() => void>();
/** What shows, with its data. */
const tray = new Map<Notification, unknown>();
let relayCheck: Promise<unknown> | undefined;
let stream: EventSource | undefined;

/** Fails for any other server, too: it answers with the app's page. */
async function askRelay(path: string, request: RequestInit = {}): Promise<Record<string, unknown>> {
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

function show(message: PushTap & { title: string; body: string }): void {
  receivers.forEach((receiver) => receiver());
  // With a tag it shows once, however many tabs are open.
  const notification = new Notification(message.title, { body: message.body, tag: message.id });
  tray.set(notification, message.data);
  notification.addEventListener('close', () => tray.delete(notification));
  notification.addEventListener('click', () => {
    notification.close();
    window.focus();
    window.dispatchEvent(new CustomEvent(TAP, { detail: message }));
  });
}

function listenAt(token: string): void {
  if (stream && stream.readyState !== EventSource.CLOSED) return;
  stream = new EventSource(`${RELAY}/messages?token=${encodeURIComponent(token)}`);
  stream.addEventListener('message', ({ data }: MessageEvent<string>) => show(JSON.parse(data)));
}

export const push: Push = {
  /** There are no channels: this is where a missing relay shows. */
  async createPrivateChannel() {
    relayCheck ??= askRelay('').finally(() => (relayCheck = undefined));
    await relayCheck;
  },
  readPermission: async () => permissionOf(Notification.permission),
  requestPermission: async () => permissionOf(await Notification.requestPermission()),
  async token(projectId) {
    const body = JSON.stringify({ projectId, deviceId: deviceId() });
    const { token } = await askRelay('/tokens', { method: 'POST', body });
    if (typeof token !== 'string') throw new Error('push_relay_unavailable');
    listenAt(token);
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
    const tell = (event: Event) => {
      if (event instanceof CustomEvent) listener(event.detail);
    };
    window.addEventListener(TAP, tell);
    return () => window.removeEventListener(TAP, tell);
  },
  onTokenChange: () => () => undefined,

  lastTap: async () => JSON.parse(sessionStorage.getItem(TAP) ?? 'null'),
  clearLastTap: async () => sessionStorage.removeItem(TAP),
  dismiss: async (isMeant) =>
    tray.forEach((data, notification) => isMeant(data) && notification.close()),
  clearTray: async () => tray.forEach((_, notification) => notification.close()),
};
