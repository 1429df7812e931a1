import type { ConsoleMessage, Page } from '@playwright/test';

/** Gives a list that fills with the page's errors and its calls to other hosts. */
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

/** The browser itself notes every refused call as an error; the app may well have expected it. */
function isRefusedCall(message: ConsoleMessage): boolean {
  const isStatus = message.text().startsWith('Failed to load resource: the server responded');
  return isStatus && /^\/(api|auth|rest|storage)\//.test(new URL(message.location().url).pathname);
}
