import { readFileSync } from 'node:fs';

import type { Page } from '@playwright/test';
import type { Result, RunOptions } from 'axe-core';

// Every checked page must parse this script. It is half as long as the library's own `source`.
const AXE = readFileSync(require.resolve('axe-core/axe.min.js'), 'utf8');

const OPTIONS: RunOptions = {
  resultTypes: ['violations'],
  iframes: false,
  preload: false,
  // Off by default. People with voice control say the visible text, so the name must contain it.
  rules: { 'label-content-name-mismatch': { enabled: true } },
};

/**
 * React Native for Web removes the `role` of a modal window, but not its `aria-modal`, while another one
 * covers it. Nobody can reach such a window.
 */
const isCoveredWindow = (rule: string, html: string) =>
  rule === 'aria-allowed-attr' && /^<div (?![^>]* role=)[^>]*aria-modal="true"/.test(html);

/** Lists what seriously hinders people who use a screen reader or a keyboard, or have weak eyes. */
export async function seriousBarriers(page: Page): Promise<string[]> {
  const browser = await page.context().newCDPSession(page);
  const { frameTree } = await browser.send('Page.getFrameTree');
  // An isolated world has real timers, even while a test controls the page's clock.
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
  const { violations, passes } = (await evaluate(
    `axe.run(${JSON.stringify(OPTIONS)}).then(({ violations, passes }) => ({ violations, passes }))`,
  )) as { violations: Result[]; passes: Result[] };
  await browser.detach();
  if (![...violations, ...passes].some(({ id }) => id === 'color-contrast')) {
    return ['color-contrast: something covers all texts, so their contrast cannot be checked'];
  }
  return violations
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
