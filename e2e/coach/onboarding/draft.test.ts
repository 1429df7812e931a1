import { people } from '../../../local-backend/data/people';
import {
  APPLICATION,
  applicationOf,
  DRAFT_CALL,
  review,
  workspace,
} from '../../support/coachWorkspace';
import { openSignedIn } from '../../support/signIn';
import { expect, test } from '../../support/test';

const { newCoach, pendingCoach, rejectedCoach } = people;
const RESUBMIT_CALL = '/api/mobile/coach/onboarding/resubmit';

test.use({ expectedErrors: [/net::ERR_/] });

test('unsaved text survives a restart, and is not shown to another coach', async ({ page }) => {
  const { texts, field } = workspace(page);
  await openSignedIn(page, newCoach, APPLICATION);
  await field(texts.realName).fill('Noah B');
  await page.waitForFunction(() => Object.values(localStorage).join().includes('Noah B"'));
  await page.goto(APPLICATION);
  await expect(field(texts.realName)).toHaveValue('Noah B');

  await openSignedIn(page, pendingCoach, APPLICATION);
  await expect(field(texts.realName)).toHaveValue(pendingCoach.name);
});

test('a level that was changed after going back is submitted', async ({ page, backend }) => {
  const { texts, button, choice, goOnTo, seeHeading } = workspace(page);
  await openSignedIn(page, rejectedCoach);
  await button(texts.fixApplication).click();
  await goOnTo('2');
  await goOnTo('3');
  await button('Back').last().click();
  await choice('radio', texts.levelName.level_3).click();
  await button(texts.backToWorkspace).click();
  await button(texts.fixApplication).click();
  await button(texts.resubmit).click();
  await seeHeading(texts.gateTitle.pending);
  const { underReview } = await applicationOf(backend, rejectedCoach);
  expect(underReview?.draft.qualifications.levelApplied).toBe('level_3');
});

test('an application that is refused while its form is open shows why', async ({
  page,
  backend,
  picture,
}) => {
  const { texts, button, choice, see } = workspace(page);
  await page.clock.install();
  await openSignedIn(page, pendingCoach, APPLICATION);
  await see(texts.pendingApplicationEditable);
  await choice('checkbox', texts.accuracyConfirmation).scrollIntoViewIfNeeded();
  await review(backend, pendingCoach, 'Your certificate is blurred.');
  await page.clock.fastForward('01:00');
  await expect(page.getByText('Your certificate is blurred.')).toBeInViewport();
  await picture('refused');
  await button(texts.identityContinue).click();
  await button(texts.next).click();
  await expect(button(texts.resubmit)).toBeVisible();
});

for (const [answer, name] of [
  ['useServer', 'From Tablet'],
  ['reviewMine', 'From Phone'],
] as const) {
  test(`a draft that changed on a second device asks: ${answer}`, async ({
    page,
    backend,
    picture,
    secondPerson,
  }) => {
    const { texts, button, field, goOnTo, seeHeading } = workspace(page);
    await openSignedIn(page, rejectedCoach, APPLICATION);
    await field(texts.realName).fill('From Phone');
    const tablet = workspace(await secondPerson(rejectedCoach, { path: APPLICATION }));
    await tablet.field(texts.realName).fill('From Tablet');
    await tablet.goOnTo('2');

    await button(texts.identityContinue).click();
    await seeHeading(texts.conflictTitle);
    await picture('conflict');
    await button(texts[answer]).click();
    if (answer === 'reviewMine') await goOnTo('2');
    await seeHeading(texts.stepTitle['2']);
    await button('Back').last().click();
    await expect(field(texts.realName)).toHaveValue(name);
    expect((await applicationOf(backend, rejectedCoach)).draft.identity.realName).toBe(name);
  });
}

test('lost responses, double taps and a switch to the background result in one application', async ({
  page,
  backend,
}) => {
  const { texts, button, field, seeHeading, goOnTo } = workspace(page);
  const tapTwice = (name: string) =>
    button(name).evaluate((control: HTMLElement) => [control.click(), control.click()]);
  await openSignedIn(page, rejectedCoach, APPLICATION);
  await field(texts.documentNumber).fill('NEW 1');

  await backend.plan({ path: DRAFT_CALL, method: 'PATCH', lose: 'response' });
  await tapTwice(texts.identityContinue);
  await seeHeading(texts.stepTitle['2']);
  await goOnTo('3');
  expect((await applicationOf(backend, rejectedCoach)).version).toBe(5);

  await backend.plan({ path: RESUBMIT_CALL, lose: 'response' });
  await page.route(`**${RESUBMIT_CALL}`, async (route) => {
    await page.evaluate(() => {
      for (const value of ['hidden', 'visible']) {
        Object.defineProperty(document, 'visibilityState', { value, configurable: true });
        document.dispatchEvent(new Event('visibilitychange'));
      }
    });
    await route.continue();
  });
  await tapTwice(texts.resubmit);
  await seeHeading(texts.gateTitle.pending);
  expect(await backend.calls(RESUBMIT_CALL)).toHaveLength(2);
  const { underReview } = await applicationOf(backend, rejectedCoach);
  expect(underReview?.draft.identity.documentNumber).toBe('NEW 1');
});
