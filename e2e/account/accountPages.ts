import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import { expect, type Page } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import { en as c } from '../../src/account/copy/en';
import { en as d } from '../../src/account/deletion/copy/en';
import type { TestBackend } from '../support/TestBackend';

export { c, d };

/** The sample data contains no orders of these two people. */
export const { secondLearner: learner, secondCoach: coach } = people;
export const placeOrder = (backend: TestBackend) =>
  backend.placeOrder({ learnerId: learner.id, coachId: coach.id });

export const HOME = '/app/account';
export const SETTINGS = '/account/settings';

/** A row's name contains all its texts, so only the beginning is compared. */
export const row = (page: Page, title: string) =>
  page.getByRole('button', { name: new RegExp(`^${title}`) });
export const field = (page: Page, name: string) => page.getByRole('textbox', { name });

export const expectText = (page: Page, text: string | RegExp) =>
  expect(page.getByText(text).filter({ visible: true }).first()).toBeVisible();

export async function lastCode(backend: TestBackend, to: string): Promise<string> {
  // The outbox also contains notifications, which can arrive before or after the code.
  const read = async () => (await backend.outbox(to)).findLast(({ code }) => code)?.code ?? '';
  await expect.poll(read).not.toBe('');
  return read();
}

export const otherThan = (code: string) => (code === '000000' ? '000001' : '000000');

export async function pickPhoto(page: Page): Promise<void> {
  const buffer = readFileSync(join(__dirname, '../../assets/avatars/skier-02.png'));
  await row(page, c.editPhoto).first().click();
  const chooser = page.waitForEvent('filechooser');
  await row(page, c.uploadPhoto).click();
  await (await chooser).setFiles({ name: 'me.png', mimeType: 'image/png', buffer });
}
