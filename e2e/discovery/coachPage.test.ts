/*
 * Follows one visitor through a coach's page, first as a guest and then as a learner. The guest
 * looks at photos, video, credentials and reviews and copies the link; saving then leads to the
 * sign-in, after which the same page is used to save, write to and book the coach. It is one long
 * test in which each part starts where the previous one ended.
 */
import { people } from '../../local-backend/data/people';
import { button } from '../support/buttons';
import { signIn } from '../support/signIn';
import { expect, test } from '../support/test';

const { coach, learner } = people;

test('a guest views a coach, signs in to save and message them, and finds the coach again', async ({
  page,
  backend,
  picture,
}) => {
  await page.goto(`/coaches/${coach.id}`);
  await expect(page.getByRole('heading', { name: coach.name })).toBeVisible();
  await picture('page');

  await button(page, 'Photo').first().click();
  await expect(page.getByText('1 / 6').last()).toBeVisible();
  await picture('photo');
  await button(page, 'Close').first().click();
  await button(page, 'Video').click();
  // A media element's error stays null unless loading or decoding fails, so a visible but broken
  // video would be noticed.
  await expect(page.locator('video')).toHaveJSProperty('error', null);
  await picture('video');
  await page.keyboard.press('Escape');

  // Moves down to the reviews first, so that the press on the tab has to bring the credentials
  // into view.
  await button(page, 'Report this review').first().scrollIntoViewIfNeeded();
  await page.getByRole('tab', { name: 'Credentials' }).click();
  await expect(
    page.getByRole('heading', { name: 'Credentials and verification' }),
  ).toBeInViewport();
  await picture('credentials');
  await page.getByRole('tab', { name: 'Reviews' }).click();
  await button(page, 'View all 36 reviews').click();
  // Reviews arrive in steps of six: 6 at first and 12 after one more load, out of 36.
  await expect(button(page, 'Report this review')).toHaveCount(6);
  await button(page, 'Load more reviews').click();
  await expect(button(page, 'Report this review')).toHaveCount(12);
  await picture('reviews');

  // This browser has no share sheet, so the app offers to copy the link.
  await page.getByRole('tab', { name: 'Overview' }).click();
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await button(page, 'Share coach').click();
  await button(page, 'Copy the link').click();
  const copied = await page.evaluate(() => navigator.clipboard.readText());
  // The copied link names the language, although the page was opened by a path without it.
  expect(copied).toBe(new URL(`/en/coaches/${coach.id}`, page.url()).href);
  await page.goto(copied);

  await button(page, 'Save coach').click();
  await signIn(page, learner);
  // Signing in does not carry out the save that led to it, so the button is pressed again.
  await button(page, 'Save coach').click();
  await expect(page.getByText('Coach saved.')).toBeVisible();
  await button(page, 'Contact coach').click();
  await expect(page.getByRole('textbox', { name: 'Write a message' })).toBeVisible();
  // The thread is requested for this coach as soon as the conversation opens, before anything is
  // written.
  const question = await backend.lastBody('POST', '/api/mobile/messages/threads/consultation');
  expect(question).toMatchObject({ coachUserId: coach.id });

  await page.getByRole('tab', { name: 'Saved' }).click();
  await page.getByRole('textbox', { name: 'Search' }).fill(coach.name);
  await picture('saved');
  // The button keeps this label for a saved coach, and here it removes them. The undo has to work
  // for the steps after it.
  await button(page, 'Save coach').click();
  await button(page, 'Coach removed from saved. Undo').click();
  await page.getByRole('button', { name: coach.name }).click();
  await button(page, 'Book lesson').click();
  await expect(page.getByRole('heading', { name: 'Book a lesson' })).toBeVisible();
});
