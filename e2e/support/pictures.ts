import { join } from 'node:path';

import { expect, type Page, type TestInfo } from '@playwright/test';

import { seriousBarriers } from './accessibility';

const PICTURES = join(__dirname, '..', 'pictures');

/** Numbers a test's pictures in order, across the pages of all its people. */
export function cameraOf({ titlePath: [file = '', ...titles] }: TestInfo) {
  const test = [file.replace('.test.ts', ''), ...titles].join(' - ').replace(/[\\/]/g, ' ');
  let count = 0;
  return async (page: Page, name: string) => {
    count += 1;
    await page.screenshot({ path: join(PICTURES, `${test} - ${count} ${name}.png`) });
    // A soft check lets the test continue, so that one run reports the barriers of all its screens.
    expect.soft(await seriousBarriers(page), `barriers in "${name}"`).toEqual([]);
  };
}
