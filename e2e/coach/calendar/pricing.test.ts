import { people } from '../../../local-backend/data/people';
import { enCatalog } from '../../../src/i18n/catalogs/en';
import { button } from '../../support/buttons';
import { PRICING, publishPrice, statusesOf } from '../../support/coachCalendar';
import { setHidden } from '../../support/leaving';
import { openSignedIn } from '../../support/signIn';
import { expect, test } from '../../support/test';

const { coachLaunch: texts } = enCatalog;
const SAVE = '/api/mobile/coach/pricing';

test('a price outside the limits shows an error, and leaving the page asks for confirmation', async ({
  page,
  backend,
  picture,
}) => {
  await openSignedIn(page, people.coachAbroad, PRICING);
  await expect(page.getByText('€81')).toBeVisible();
  await page.getByRole('textbox', { name: texts.hourlyPrice }).fill('95.50');
  await expect(page.getByText(texts.priceWithDecimals)).toBeVisible();
  await page.getByRole('textbox', { name: texts.hourlyPrice }).fill('9x00');
  await button(page, texts.savePricing).click();
  await expect(page.getByText(texts.privatePriceInvalid)).toHaveCount(2);
  await picture('out of bounds');
  expect(await statusesOf(backend, SAVE)).toEqual([]);

  await button(page, /back/i).click();
  await button(page, texts.keepEditing).click();
  await expect(page.getByRole('textbox')).toHaveValue('900');
  await button(page, /back/i).click();
  await button(page, texts.discardChanges).click();
  await expect(page.getByRole('textbox')).toBeHidden();
});

test('after a change on a second device, the typed price is kept and saved by the next press', async ({
  page,
  secondPerson,
}) => {
  await openSignedIn(page, people.coach, PRICING);
  await page.getByRole('textbox', { name: texts.hourlyPrice }).fill('16000');
  await publishPrice(await secondPerson(people.coach, { path: PRICING }), '17000');

  await button(page, texts.savePricing).click();
  await expect(page.getByText(texts.policyChangedPreserved)).toBeVisible();
  await publishPrice(page);
  await page.reload();
  await expect(page.getByRole('textbox')).toHaveValue('16000');
});

test('prices that could not be loaded again say so', async ({ page, backend }) => {
  await openSignedIn(page, people.coach, PRICING);
  await expect(page.getByRole('textbox', { name: texts.hourlyPrice })).toBeVisible();
  const outdated = page.getByText(texts.pricingLoadFailed);
  await backend.plan({ path: `${SAVE}/bootstrap`, respond: { status: 400, body: { ok: false } } });
  await setHidden(page, true);
  await setHidden(page, false);
  await expect(outdated).toBeVisible();
  await button(page, enCatalog.common.retry).click();
  await expect(outdated).toBeHidden();
});

test('a coach without a resort cannot set a price', async ({ page }) => {
  await openSignedIn(page, people.pendingCoach, PRICING);
  await expect(page.getByText(texts.featureLocked.resort.title)).toBeVisible();
});

test.describe('when the response is lost', () => {
  test.use({ expectedErrors: [/ERR_/] });

  test('the price is found saved', async ({ page, backend }) => {
    await openSignedIn(page, people.coach, PRICING);
    await page.getByRole('textbox', { name: texts.hourlyPrice }).fill('16000');
    await backend.plan({ path: SAVE, lose: 'response', delayMs: 300 });
    await button(page, texts.savePricing).dblclick();
    await expect(page.getByText(texts.pricingSaved)).toBeVisible();
    await expect(page.getByText(texts.pricingSavedState)).toBeVisible();
    expect(await statusesOf(backend, SAVE)).toEqual([200]);
  });
});
