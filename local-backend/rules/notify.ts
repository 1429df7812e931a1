import { randomUUID } from 'node:crypto';

import { getPublicFacingAuthEmail } from '../../src/domain/accountEmail';
import type { Backend } from '../backendContext';
import { type JsonRecord, text } from '../core/json';
import { inEachLanguage, inLanguage, type InThreeLanguages } from '../core/languages';
import { findAccount } from '../data/accounts';
import { notifications } from '../data/notifications';
import { NOTIFICATION_TITLES, type Scenario } from '../data/notificationTitles';
import { findUser } from '../data/users';
import { pushTo } from './pushes';

export interface News {
  payload?: JsonRecord;
  /** Returns the text below the title in the recipient's language. */
  body?: (language: string) => string;
}

/** The recipient loses money or a lesson without a reaction, so these come first in the center. */
const CRITICAL: string[] = [
  'coach.payout_failed',
  'order.dispute_submitted_coach',
  'order.refund_failed_student',
  'order.reschedule_topup_required_student',
] satisfies Scenario[];

/**
 * Stores a notification and sends it as a push and by e-mail or text message. Sample coaches
 * without an account get none.
 */
export function notify(backend: Backend, accountId: string, scenario: Scenario, news: News = {}) {
  announce(backend, accountId, scenario, NOTIFICATION_TITLES[scenario], news);
}

/** Like `notify`, for any scenario, including ones that the app does not know. */
export function announce(
  { state, outbox }: Backend,
  accountId: string,
  scenario: string,
  title: InThreeLanguages,
  { payload = {}, body: bodyIn = () => '' }: News,
): void {
  const account = findAccount(state, accountId);
  const language = findUser(state, accountId)?.preferred_language;
  if (!account || !language) return;
  const id = randomUUID();
  const body = inEachLanguage(bodyIn);
  const orderId = text(payload.order_id);
  notifications(state).push({
    id,
    accountId,
    groupKey: orderId ? `order:${orderId}` : `notification:${id}`,
    priority: CRITICAL.includes(scenario) ? 2 : 0,
    scenario,
    title,
    body,
    payload,
    createdAt: state.now(),
    readAt: undefined,
  });
  const subject = inLanguage(language, title);
  pushTo(state, accountId, {
    title: subject,
    body: inLanguage(language, body),
    channelId: 'bookings-private-v1',
    data: { ...payload, scenario, notificationId: id },
  });
  outbox.send({ to: getPublicFacingAuthEmail(account.email) ?? `+${account.phone}`, subject });
}
