/*
 * Turns the `nextAction` of the dashboard record into the icon, texts and button of a single card.
 * The switch on its type picks the case: waiting items go through `waiting`, which words the count
 * and hands over to `step`, while a lesson or missing availability calls `step` directly. A type
 * that no case names gets a general card without a button.
 */
import { dotted } from '@/domain/plainText';
import type { Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { textForCount } from '@/i18n/textForCount';
import type { IconName } from '@/ui/content/Icon';

import type { DashboardPartProps } from './dashboardActions';
import { lessonFactsText, lessonTime } from './todayLessonTexts';

interface NextStep {
  icon: IconName;
  title: string;
  body: string;
  button?: { label: string; open: () => void };
}

/** What the coach has left unanswered. */
type WaitingKind = 'orders' | 'messages' | 'reviews';

/** Returns the content and the target of the first card on the dashboard. */
export function nextStep(
  { record: { nextAction, timezone }, actions }: DashboardPartProps,
  t: Translate,
  locale: Locale,
): NextStep {
  const { type, count } = nextAction;
  // The kind is also part of the message keys: 'orders' reads `coachOperations.action.ordersTitle`
  // and `coachOperations.action.ordersCta`. A new kind therefore needs both texts in the catalog.
  const step = (
    kind: WaitingKind | 'lesson' | 'availability',
    icon: IconName,
    body: string,
    open: () => void,
  ) => ({
    icon,
    title: t(`coachOperations.action.${kind}Title`),
    body,
    button: { label: t(`coachOperations.action.${kind}Cta`), open },
  });
  const waiting = (kind: WaitingKind, icon: IconName, open: () => void) => {
    const body = textForCount(t, locale, `coachOperations.action.${kind}Body`, { count });
    return step(kind, icon, body, open);
  };

  switch (type) {
    case 'lesson': {
      const { startsAt, title, orderId } = nextAction;
      // A start or time zone that cannot be read puts `NO_VALUE` in place of the time, so the card
      // still appears.
      const body = dotted(lessonTime(startsAt, timezone), title, lessonFactsText(nextAction, t));
      return step(type, 'snow-outline', body, () => actions.openOrder(orderId));
    }
    case 'orders':
      return waiting(type, 'receipt-outline', actions.openOrders);
    case 'messages':
      return waiting(type, 'chatbubble-ellipses-outline', actions.openMessages);
    case 'reviews':
      return waiting(type, 'star-outline', actions.openReviews);
    case 'availability': {
      const body = t('coachOperations.action.availabilityBody');
      return step(type, 'calendar-outline', body, actions.openAvailability);
    }
    default:
      return {
        icon: 'wallet-outline',
        title: t('coachOperations.action.overviewTitle'),
        body: t('coachOperations.action.overviewBody'),
      };
  }
}
