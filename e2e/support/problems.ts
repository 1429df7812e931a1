import type { ConsoleMessage, Page } from '@playwright/test';

/** Returns a list that collects the page's errors and its calls to other hosts. */
export function watchProblems(page: Page, origin: string): string[] {
  const problems: string[] = [];
  page.on('pageerror', (error) => problems.push(`Uncaught: ${error.stack ?? error.message}`));
  page.on('console', (message) => {
    if (message.type() === 'error' && !isRefusedCall(message)) {
      problems.push(`Console: ${message.text()}`);
    }
  });
  page.context().on('request', (request) => {
    const url = new URL(request.url());
    if (/^(https?|wss?):$/.test(url.protocol) && url.origin !== origin) {
      problems.push(`Call to another host: ${request.url()}`);
    }
  });
  return problems;
}

/** The browser logs every failed API call as an error, even if the app handles it. */
function isRefusedCall(message: ConsoleMessage): boolean {
  const isStatus = message.text().startsWith('Failed to load resource: the server responded');
  return isStatus && /^\/(api|auth|rest|storage)\//.test(new URL(message.location().url).pathname);
}
