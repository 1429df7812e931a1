import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import type { Page } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import {
  FAILURE,
  openConversation,
  screenOf,
  SHORT,
  storedConversation,
  timesStored,
} from '../support/conversations';
import { expect, test } from '../support/test';

const { coach, secondLearner: learner } = people;

const photo = (number: number) => ({
  name: `slope-${number}.png`,
  mimeType: 'image/png',
  buffer: readFileSync(join(__dirname, `../../assets/avatars/skier-0${number}.png`)),
});

async function pick(page: Page, photos: ReturnType<typeof photo>[]) {
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Add photos' }).click();
  await (await chooser).setFiles(photos);
}

test.use({ expectedErrors: [/net::ERR_/] });

test('three photos are sent together or not at all, and arrive once', async ({
  page,
  backend,
  picture,
  secondPerson,
}) => {
  const { button, composer, row, send } = screenOf(page);
  const failed = page.getByRole('img', { name: 'Not sent' });
  const { thread } = await storedConversation(backend, SHORT);
  const coachPage = await secondPerson(coach, { path: `/app/messages/${thread.id}` });
  const path = await openConversation(page, backend, learner, SHORT);

  await pick(page, [
    photo(1),
    { ...photo(4), mimeType: 'image/gif', buffer: Buffer.from('no picture') },
  ]);
  await expect(page.getByText('This kind of photo can’t be sent.')).toBeVisible();
  await pick(page, [photo(2), photo(3), { ...photo(5), buffer: Buffer.alloc(5_300_000) }]);
  await expect(page.getByText('The limit is 5 MB.')).toBeVisible();
  await expect(button('Remove photo')).toHaveCount(3);

  await backend.plan({ path: '/storage/v1/object/upload/*', respond: FAILURE });
  await send('Our slope');
  await expect(button('Send')).toBeEnabled();
  await expect(failed).toHaveCount(1);
  await picture('one failed');
  expect(await backend.calls(`${path}/messages/image`)).toEqual([]);

  await backend.plan({ path: `${path}/messages/image`, lose: 'response' });
  await button('Send').click();
  await expect(button('Remove photo')).toHaveCount(0);
  await expect(composer).toBeEmpty();
  expect(await timesStored(backend, SHORT, 'Our slope')).toBe(1);

  const arrived = screenOf(coachPage).bubble('Our slope');
  await expect(arrived.getByRole('button', { name: 'slope-' })).toHaveCount(3);
  await expect(arrived.locator('img').last()).not.toHaveJSProperty('naturalWidth', 0);
  await picture('arrived', coachPage);
  await arrived.getByRole('button', { name: 'slope-2' }).click();
  await expect(coachPage.getByText('2 / 3')).toBeVisible();
  await picture('in full', coachPage);
  await coachPage.getByRole('button', { name: 'Close' }).first().click();

  await pick(page, [photo(4)]);
  await backend.plan({
    path: '/storage/v1/object/upload/*',
    delayMs: 1_000,
    respond: FAILURE,
  });
  await button('Send').click();
  await button('Back').click();
  await expect(page.getByText('Your photos were not sent.')).toBeVisible();
  await row(coach.name).click();
  await expect(failed).toBeVisible();
});

test('a photo that is sent on a slow line while its sender looks at Bookings stays in sight, and arrives once', async ({
  page,
  backend,
  picture,
}) => {
  const { bubble, button, composer, row, send } = screenOf(page);
  const tab = (name: string) => page.getByRole('tab', { name }).click();
  const path = await openConversation(page, backend, learner, SHORT);
  await pick(page, [photo(1)]);
  await tab('Bookings');
  await tab('Messages');
  await row(coach.name).click();
  await expect(button('Remove photo')).toHaveCount(1);

  await backend.plan({ path: '/storage/v1/object/upload/*', delayMs: 3_000 });
  await backend.plan({ path: `${path}/messages/image`, lose: 'response' });
  await send('The meeting point');
  await tab('Bookings');
  await tab('Messages');
  await row(coach.name).click();
  await expect(page.getByRole('progressbar', { name: 'Sending' }).first()).toBeVisible();
  await expect(composer).toHaveValue('The meeting point');
  await picture('on its way');
  await tab('Bookings');

  await expect.poll(() => timesStored(backend, SHORT, 'The meeting point')).toBe(1);
  await tab('Messages');
  await row(coach.name).click();
  await expect(bubble('The meeting point')).toBeVisible();
  await expect(composer).toBeEmpty();
  await expect(button('Remove photo')).toHaveCount(0);
  await expect(page.getByText(/photos (were not|may not)/)).toBeHidden();
});
