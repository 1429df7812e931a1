import type { Page } from '@playwright/test';

import { enCatalog } from '../../src/i18n/catalogs/en';
import { buttonWith } from '../support/buttons';
import { expect } from '../support/test';

export const SETTINGS = '/account/settings';
export const CENTER = '/app/account/notifications';
export const ACCOUNT_API = '/api/mobile/account';

export const bell = (page: Page, { withDot }: { withDot: boolean }) =>
  buttonWith(page, withDot ? /^Notifications, Unread/ : /^Notifications$/);

/** Enables push. The settings page must be open. */
export async function turnPushOn(page: Page, { navigation } = enCatalog): Promise<void> {
  await buttonWith(page, navigation.settings.enablePush).click();
  await expect(buttonWith(page, navigation.settings.pushEnabledStatus)).toBeVisible();
}
