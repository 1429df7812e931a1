import { expect, type Page } from '@playwright/test';

import type { PushTap } from '../../src/platform/notifications/pushContract';

const TAP = 'tarnova:push-tap';
const PERMISSION = 'fake:notification-permission';

type Tray = (EventTarget & { title: string })[];

/** Runs in the page, because tests cannot control the browser's own permission prompt and tray. */
function fakeNotifications({ key, answer }: { key: string; answer: NotificationPermission }) {
  const tray = new Set<Tray[number]>();
  class FakeNotification extends EventTarget {
    title: string;
    constructor(title: string) {
      super();
      this.title = title;
      tray.add(this);
    }
    close() {
      tray.delete(this);
      this.dispatchEvent(new Event('close'));
    }
    static get permission() {
      return localStorage.getItem(key) ?? 'default';
    }
    static requestPermission() {
      localStorage.setItem(key, answer);
      return Promise.resolve(answer);
    }
  }
  Object.assign(window, { Notification: FakeNotification, fakeTray: tray });
}

/**
 * Fakes the notifications of a page that is not open yet. Its user has not been asked for permission,
 * and will give this answer. Returns the controls of the tray.
 */
export async function pushBrowser(page: Page, answer: NotificationPermission = 'granted') {
  await page.addInitScript(fakeNotifications, { key: PERMISSION, answer });
  const titles = () =>
    page.evaluate(() => [...(Reflect.get(window, 'fakeTray') as Tray)].map(({ title }) => title));
  return {
    /** The titles of the visible notifications. */
    tray: titles,

    /** Waits for a notification, and clicks it. */
    async click(title: string) {
      await expect.poll(titles).toContain(title);
      await page.evaluate((wanted) => {
        const shown = [...(Reflect.get(window, 'fakeTray') as Tray)];
        shown.find(({ title }) => title === wanted)?.dispatchEvent(new Event('click'));
      }, title);
    },

    /** Leaves the app, allows notifications in the browser's settings, and comes back. */
    grantInSettings: () =>
      page.evaluate((key) => {
        for (const value of ['hidden', 'visible']) {
          Object.defineProperty(document, 'visibilityState', { value, configurable: true });
          document.dispatchEvent(new Event('visibilitychange'));
          localStorage.setItem(key, 'granted');
        }
      }, PERMISSION),
  };
}

export function sendTap(page: Page, tap: PushTap): Promise<unknown> {
  return page.evaluate(
    ([name, detail]) => window.dispatchEvent(new CustomEvent(name, { detail })),
    [TAP, tap] as const,
  );
}

/** Stores a tap that the page receives when it next starts. */
export function leaveTap(page: Page, tap: PushTap): Promise<void> {
  return page.evaluate(([key, text]) => sessionStorage.setItem(key, text), [
    TAP,
    JSON.stringify(tap),
  ] as const);
}

/** Sets the device's manufacturer. Call it before the page is opened. */
export async function nameDeviceMaker(page: Page, maker: string): Promise<void> {
  await page.addInitScript(
    (tarnovaDeviceMaker) => Object.assign(window, { tarnovaDeviceMaker }),
    maker,
  );
}
