import { readFileSync } from 'node:fs';

import type { Page } from '@playwright/test';
import type { Result, RunOptions } from 'axe-core';

// Each page that is checked has to parse it: half as much as the library's own `source`.
const AXE = readFileSync(require.resolve('axe-core/axe.min.js'), 'utf8');

const OPTIONS: RunOptions = {
  resultTypes: ['violations'],
  iframes: false,
  preload: false,
  // Off by default; people who steer by voice say what they see.
  rules: { 'label-content-name-mismatch': { enabled: true } },
};

/** The library takes the role, and only that, off a window while another one lies above it. */
const isCoveredWindow = (rule: string, html: string) =>
  rule === 'aria-allowed-attr' && /^<div (?![^>]* role=)[^>]*aria-modal="true"/.test(html);

/** What keeps people with a screen reader, a keyboard or weak eyes from using the page as it is. */
export async function seriousBarriers(page: Page): Promise<string[]> {
  const browser = await page.context().newCDPSession(page);
  const { frameTree } = await browser.send('Page.getFrameTree');
  // A world of its own has the real timers, also while a test holds the page's clock.
  const { executionContextId } = await browser.send('Page.createIsolatedWorld', {
    frameId: frameTree.frame.id,
    worldName: 'accessibility',
  });
  const evaluate = async (expression: string): Promise<unknown> => {
    const { result, exceptionDetails } = await browser.send('Runtime.evaluate', {
      contextId: executionContextId,
      expression,
      awaitPromise: true,
      returnByValue: true,
    });
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description);
    return result.value;
  };
  if (!(await evaluate('"axe" in globalThis'))) await evaluate(`${AXE}; undefined`);
  const violations = await evaluate(
    `axe.run(${JSON.stringify(OPTIONS)}).then(({ violations }) => violations)`,
  );
  await browser.detach();
  return (violations as Result[])
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) =>
      nodes
        .filter(({ html }) => !isCoveredWindow(id, html))
        .map(({ html, failureSummary = '' }) => {
          const element = html.replace(/ (class|style)="[^"]*"/g, '').slice(0, 200);
          return `${id}: ${element} ${failureSummary.replace(/\s+/g, ' ')}`;
        }),
    );
}
