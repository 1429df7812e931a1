import { expect, type Page } from '@playwright/test';

import { enCatalog } from '../../src/i18n/catalogs/en';
import { press } from './buttons';

/** The controls of the sign-in screen by their names, in the person's language. */
export function signInScreen(page: Page, { auth, agreement, common, tabs } = enCatalog) {
  const field = (name: string) => page.getByRole('textbox', { name, exact: true });
  return {
    texts: auth,
    press: (name: string) => press(page, name),
    field,
    /** Opens the screen as a guest who wants to see bookings. */
    async open(flow: string) {
      await page.goto('/');
      await page.getByRole('tab', { name: tabs.bookings }).click();
      await page.getByRole('tab', { name: flow, exact: true }).click();
    },
    async chooseRoleAndAgree(role = auth.roleStudentParent) {
      await page.getByRole('radio', { name: role }).click();
      for (const title of [agreement.termsTitle, agreement.privacyTitle, agreement.riskTitle]) {
        await press(page, `${auth.viewAndConfirmLegal}: ${title}`);
        await expect(page.getByText(agreement.scrollToContinue)).toBeVisible();
        await page.mouse.move(195, 500);
        await page.mouse.wheel(0, 100_000);
        await page.getByRole('checkbox').click();
        await press(page, agreement.confirm);
      }
    },
    expectBookings: () =>
      expect(page.getByRole('tab', { name: tabs.bookings, selected: true })).toBeVisible(),
    async signOut() {
      await page.getByRole('tab', { name: tabs.profile }).click();
      await page.getByRole('button', { name: common.logout }).click();
      await expect(page.getByRole('tab', { name: tabs.search, selected: true })).toBeVisible();
    },
    /** Opens the screen from the guest's profile page. */
    async openFromProfile() {
      await page.getByRole('tab', { name: tabs.profile }).click();
      await press(page, common.loginOrRegister);
    },
    expectSignedInProfile: () =>
      expect(page.getByRole('button', { name: common.logout })).toBeVisible(),
  };
}
