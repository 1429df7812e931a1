import type { Page } from '@playwright/test';
import { source, type RunOptions, type Result } from 'axe-core';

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
  const { result, exceptionDetails } = await browser.send('Runtime.evaluate', {
    contextId: executionContextId,
    expression: `if (!globalThis.axe) { ${source} }
      axe.run(${JSON.stringify(OPTIONS)}).then(({ violations }) => violations)`,
    awaitPromise: true,
    returnByValue: true,
  });
  await browser.detach();
  if (exceptionDetails) throw new Error(exceptionDetails.exception?.description);
  return (result.value as Result[])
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
