import { expect, type Page } from '@playwright/test';

import { people, type Person } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { press } from './buttons';
import type { TestBackend } from './TestBackend';

export const { orders: texts } = enCatalog;

export const LOST_CONNECTION = [/net::ERR_/];

export const pathOf = ({ id }: { id: string }) => `/orders/${id}`;
export const callOf = ({ id }: { id: string }, action: string) =>
  `/api/mobile/orders/${id}/${action}`;

export const sheet = (page: Page) => page.getByRole('dialog');
/** The tabs move when their numbers arrive, so wait for the list before you press one. */
export const tab = (page: Page, name: string) =>
  page.getByRole('tab', { name: new RegExp(`^${name}\\s*\\d*$`) });
export const cards = (page: Page) => page.getByTestId('orders-list').getByRole('link');

export async function expectStatus(page: Page, name: string): Promise<void> {
  await expect(page.getByRole('heading', { name, exact: true })).toBeVisible();
}

export async function tickAll(page: Page, count: number): Promise<void> {
  const boxes = sheet(page).getByRole('checkbox');
  await expect(boxes).toHaveCount(count);
  for (const box of await boxes.all()) await box.check();
}

export async function acceptAsCoach(coach: Page): Promise<void> {
  await press(coach, texts.action.coachConfirmOrder);
  await tickAll(coach, 3);
  await press(sheet(coach), texts.coach.approveConfirm);
  await expectStatus(coach, 'Confirmed');
}

/** The order as the server stores it. */
export async function stored(
  backend: TestBackend,
  { id }: { id: string },
  learner: Person = people.learner,
) {
  const order = (await backend.ordersOf(learner)).find((one) => one.id === id);
  if (!order) throw new Error(`There is no order ${id}.`);
  return order;
}

export async function sentTo(backend: TestBackend, path: string): Promise<number> {
  return (await backend.calls(path)).filter(({ method }) => method === 'POST').length;
}

/** The points of the page's user, as the server returns them. */
export function pointsOf(page: Page): Promise<number> {
  return page.evaluate(async () => {
    const session = JSON.parse(localStorage.getItem('sb-tarnova-auth-token') ?? '{}');
    const headers = { authorization: `Bearer ${session.access_token}` };
    const response = await fetch('/api/mobile/account/points/summary', { headers });
    return (await response.json()).data.available;
  });
}
