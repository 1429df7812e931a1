import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import { expect, type Page, type TestInfo } from '@playwright/test';

import { seriousBarriers } from './accessibility';

const PICTURES = join(__dirname, '..', 'pictures');
const LANGUAGE = /in (en-US|zh-CN|zh-TW)/;

/**
 * Returns whether this test is the first to take the picture in this run, in any language. A screen has
 * the same structure in each, and checking it takes as long as opening several others.
 */
function isFirstInAnyLanguage(picture: string, { project }: TestInfo): boolean {
  const folder = join(project.outputDir, 'checked');
  mkdirSync(folder, { recursive: true });
  try {
    writeFileSync(join(folder, picture.replace(LANGUAGE, '')), '', { flag: 'wx' });
    return true;
  } catch {
    return false;
  }
}

/** Numbers a test's pictures in order, across the pages of all its people. */
export function cameraOf(info: TestInfo) {
  const [file = '', ...titles] = info.titlePath;
  const test = [file.replace('.test.ts', ''), ...titles].join(' - ').replace(/[\\/]/g, ' ');
  let count = 0;
  return async (page: Page, name: string) => {
    count += 1;
    const picture = `${test} - ${count} ${name}`;
    await page.screenshot({ path: join(PICTURES, `${picture}.png`) });
    if (!isFirstInAnyLanguage(picture, info)) return;
    // A soft check lets the test continue, so that one run reports the barriers of all its screens.
    expect.soft(await seriousBarriers(page), `barriers in "${name}"`).toEqual([]);
  };
}
