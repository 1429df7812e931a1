/*
 * Checks that the phone's back action closes one layer at a time: keyboard, sheet, photo, page,
 * and finally the app itself. The second test does the same for a playing video.
 */
import { people } from '../../local-backend/data/people';
import { expect, test } from './support/test';

test('the back action closes keyboard, sheet and pages in turn, and only then leaves the app', async ({
  phone,
}) => {
  await phone.open('tarnova://search');
  await phone.tap(/^Narrow results/);
  await phone.tap('Other');
  const field = await phone.type(/language/i, 'Korean');
  await phone.back();
  // The very same field is still on screen, so this back closed the keyboard and left the sheet
  // open. The next one closes the sheet.
  expect(phone.views()).toContain(field);
  await phone.back();

  await phone.tap(/Details$/);
  await phone.tap('Photo');
  await phone.see(/1 \/ \d/);
  await phone.back();
  await phone.see('Book lesson');
  await phone.back();
  await phone.control(/^Narrow results/);
  await phone.back();
  await phone.see('Where would you like');
  expect(phone.device.isInFront).toBe(true);

  await phone.back();
  expect(phone.device.isInFront).toBe(false);
});

test("the phone's player plays a coach's video, until the back action", async ({ phone }) => {
  await phone.open(`tarnova://coaches/${people.coach.id}`);
  await phone.tap('Video');
  await phone.until('the video to play', () => phone.native.video.played.length > 0);
  await phone.back();
  await phone.see('Book lesson');
});
