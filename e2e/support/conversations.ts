import type { Page } from '@playwright/test';

import type { MessageRequest, ThreadRequest } from '../../local-backend/control/messages';
import { people, type Person } from '../../local-backend/data/people';
import type { Conversation } from '../../local-backend/rules/conversations';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { button } from './buttons';
import { openSignedIn } from './signIn';
import type { TestBackend } from './TestBackend';

export const THREADS = '/api/mobile/messages/threads';
export const FAILURE = { status: 500, body: { ok: false, error: 'internal_error' } };

/** The conversation of the second learner and the sample coach: four messages, all read. */
export const SHORT = { studentId: people.secondLearner.id };

/** A conversation as the server stores it, by default of the sample learner and the sample coach. */
export const storedConversation = (backend: TestBackend, request: ThreadRequest = {}) =>
  backend.post<Conversation>('conversation', request);

export async function timesStored(backend: TestBackend, request: ThreadRequest, text: string) {
  const { messages } = await storedConversation(backend, request);
  return messages.filter(({ content }) => content === text).length;
}

export const writeAsOther = (backend: TestBackend, request: MessageRequest) =>
  backend.post('messages', request);

/** The controls of the messaging screens. */
export function screenOf(page: Page, { messages } = enCatalog) {
  const composer = page.getByRole('textbox', { name: messages.composerPlaceholder });
  return {
    button: (name: string) => button(page, name),
    composer,
    row: (name: string) => page.getByRole('button', { name: new RegExp(`^${name} `) }),
    bubble: (text: string) => page.getByRole('article', { name: text }),
    async send(text: string) {
      await composer.fill(text);
      await button(page, messages.send).click();
    },
  };
}

/** The numbered messages, such as "(1) Hello", that a page shows, the oldest first. */
export async function conversationOn(page: Page): Promise<string[]> {
  const names = await page
    .getByRole('article')
    .evaluateAll((bubbles) => bubbles.map((bubble) => bubble.getAttribute('aria-label') ?? ''));
  // The list renders the newest message first.
  return names.reverse().flatMap((name) => /\(\d+\) .*$/.exec(name)?.[0] ?? []);
}

/** Opens a conversation by its link, and returns its path in the web API. */
export async function openConversation(
  page: Page,
  backend: TestBackend,
  person: Person,
  request: ThreadRequest = {},
) {
  const { id } = (await storedConversation(backend, request)).thread;
  await openSignedIn(page, person, `/app/messages/${id}`);
  return `${THREADS}/${id}`;
}
