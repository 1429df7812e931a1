import { randomUUID } from 'node:crypto';

import type { JsonRecord } from '../core/json';
import { inLanguage } from '../core/languages';
import { accounts } from '../data/accounts';
import { notifications } from '../data/notifications';
import { NOTIFICATION_TITLES, type Scenario } from '../data/notificationTitles';
import { users } from '../data/users';
import type { Backend } from '../family';

export interface News {
  payload?: JsonRecord;
  /** What stands below the title, in the reader's language. */
  body?: (language: string) => string;
}

/** Tells an account that something happened. Sample coaches without an account hear nothing. */
export function notify(backend: Backend, accountId: string, scenario: Scenario, news: News = {}) {
  const { state, outbox } = backend;
  const account = accounts(state).find(({ id }) => id === accountId);
  const language = users(state).find(({ id }) => id === accountId)?.preferred_language;
  if (!account || !language) return;
  const title = inLanguage(language, NOTIFICATION_TITLES[scenario]);
  notifications(state).push({
    id: randomUUID(),
    accountId,
    scenario,
    title,
    body: news.body?.(language) ?? '',
    payload: news.payload ?? {},
    createdAt: state.now(),
    readAt: undefined,
  });
  outbox.send({ to: account.email || `+${account.phone}`, subject: title });
}
