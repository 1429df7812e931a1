import { type Fields, fieldsOf } from '@/domain/fields';
import type { TabPage } from '@/navigation/routes';
import { normalizeMessageThreadResourceId as readId } from '@/navigation/threadId';

import { notificationScenarioTable, type NotificationSubject } from './notificationScenarios';

/** The texts that the notification showed. */
interface NotificationContent {
  title?: unknown;
  body?: unknown;
}

/**
 * Shortening a text can cut an emoji in half, and the navigator throws if it has to encode the half
 * in a URL.
 */
const HALVED_CHARACTERS = /[\ud800-\udfff]/gu;

function displayText(value: unknown, maxCharacters: number): string | undefined {
  if (typeof value !== 'string') return undefined;
  const line = value.replace(/[\u0000-\u001f\u007f]/g, ' ').trim();
  return line.slice(0, maxCharacters).replace(HALVED_CHARACTERS, '') || undefined;
}

function notificationDetail(payload: Fields, { title, body }: NotificationContent): TabPage {
  const params = {
    id: readId(payload.notificationId) ?? undefined,
    title: displayText(title, 200),
    body: displayText(body, 800),
  };
  return { tab: 'AccountTab', screen: 'NotificationDetail', params };
}

/** Notifications of a scenario that this version does not know may still name their subject. */
function subjectNamedBy({ kind }: Fields): NotificationSubject | undefined {
  return kind === 'order' || kind === 'message' ? kind : undefined;
}

/**
 * Returns the page that a notification opens, based on its payload, the recipient's role and its
 * texts.
 */
export function resolvePushNavigationPlan(
  data: unknown,
  role: string | null | undefined,
  content: NotificationContent = {},
): TabPage {
  const payload = fieldsOf(data);
  const scenario = typeof payload.scenario === 'string' ? payload.scenario.trim() : '';
  const [audience, subject] = notificationScenarioTable.get(scenario) ?? [
    'any',
    subjectNamedBy(payload),
  ];
  if (role && audience !== 'any' && audience !== role) return notificationDetail(payload, content);

  switch (subject) {
    case 'account':
      return { tab: 'AccountTab', screen: 'ProfileDashboard' };
    case 'points':
      return { tab: 'AccountTab', screen: 'Points' };
    case 'coach_onboarding':
      return { tab: 'AccountTab', screen: 'CoachOnboarding' };
    case 'coach_wallet':
      return { tab: 'AccountTab', screen: 'CoachWallet' };
    case 'order':
    case 'review': {
      const id = readId(payload.order_id ?? payload.orderId);
      if (id) {
        const screen = subject === 'order' ? 'OrderDetail' : 'Review';
        return { tab: 'BookingsTab', screen, params: { id } };
      }
      return role === 'coach'
        ? { tab: 'AccountTab', screen: 'CoachOrders' }
        : { tab: 'BookingsTab', screen: 'OrdersList' };
    }
    case 'message': {
      const id = readId(payload.thread_id ?? payload.threadId);
      return id
        ? { tab: 'MessagesTab', screen: 'ThreadDetail', params: { id } }
        : { tab: 'MessagesTab', screen: 'ThreadList' };
    }
    case undefined:
      return notificationDetail(payload, content);
  }
}
