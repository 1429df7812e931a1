/*
 * Switches the app to Chinese, signs in as an approved coach, saves an hourly price, publishes
 * seven days and opens one of those times in the schedule. The steps build on one another, and the
 * texts they wait for come from the Chinese catalog or are dates in Chinese form.
 */
import { people } from '../../local-backend/data/people';
import { zhCnCatalog } from '../../src/i18n/catalogs/zh-CN';
import { fill } from '../../src/i18n/fill';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const { coachLaunch: texts, coachSchedule, tabs } = zhCnCatalog;

test('in Chinese on an English phone, a coach publishes times and finds them in the schedule', async ({
  phone,
}) => {
  await phone.open('tarnova://orders');
  await phone.tap('简体中文');
  await signIn(phone, people.approvedCoach, zhCnCatalog);

  await phone.open('tarnova://account/coach/pricing');
  expect(phone.isInSight(await phone.type(texts.hourlyPrice, '9000'))).toBe(true);
  await phone.back();
  await phone.tap(texts.savePricing);
  await phone.see(texts.pricingSaved);

  await phone.open('tarnova://account/coach/availability');
  await phone.see(/^\d{4}年\d+月$/);
  await phone.tap(fill(texts.consecutiveDaysQuick, { count: 7 }));
  await phone.tap(fill(texts.publishAvailabilityCount, { count: 7 }));
  // The dot stands for the weekday's character, so the check holds on whatever day the test runs.
  await phone.see(/^\d+月\d+日星期.$/);

  await phone.tap(tabs.schedule);
  // Bookings close 36 hours before a lesson, so the first times are in the next three days.
  await phone.tap(coachSchedule.next);
  await phone.tap(/09:00–12:00/);
  await phone.see(coachSchedule.availableDetail);
  await phone.see(/^\d+月\d+日周. · 09:00–12:00$/);
});
