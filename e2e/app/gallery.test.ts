import { expect, test } from '../support/test';

const EMPTY_TITLES = {
  en: 'Nothing here yet',
  'zh-CN': '这里还没有内容',
  'zh-TW': '這裡還沒有內容',
};

test.describe('every component', () => {
  // Tall enough to show all components in one picture.
  test.use({ viewport: { width: 390, height: 5200 } });

  for (const [language, emptyTitle] of Object.entries(EMPTY_TITLES)) {
    test(language, async ({ page, picture }) => {
      await page.goto('/gallery');
      await page.getByRole('button', { name: language, exact: true }).click();
      await expect(page.getByText(emptyTitle, { exact: true }).first()).toBeVisible();
      await expect(page.locator('html')).toHaveAttribute('lang', language);
      await picture('gallery');
    });
  }
});

test('an error shows over the sheet in which it happens', async ({ page, picture }) => {
  await page.goto('/gallery');
  await page.getByRole('button', { name: 'sheet' }).click();
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('button', { name: 'error' }).click();
  await expect(sheet.getByRole('alert')).toBeVisible();
  await picture('sheet');
});
