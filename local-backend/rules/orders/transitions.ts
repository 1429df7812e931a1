import { DAY_AND_TIME, formatInstant } from '../../../src/domain/formatters';
import { dotted } from '../../../src/domain/plainText';
import type { Backend } from '../../backendContext';
import { inLanguage, type InThreeLanguages } from '../../core/languages';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import type { Scenario } from '../../data/notificationTitles';
import { type Order, type OrderStatus, startOf } from '../../data/orders';
import { resortName } from '../../data/resorts';
import { type News, notify } from '../notify';

/** The state machine of an order: the statuses that can follow each status. */
const NEXT: Record<OrderStatus, OrderStatus[]> = {
  draft: [],
  pending_payment: ['paid_pending_coach_confirm', 'cancelled'],
  paid_pending_coach_confirm: ['coach_confirmed', 'coach_rejected', 'refund_processing'],
  coach_confirmed: ['reschedule_pending', 'class_in_progress', 'refund_processing'],
  reschedule_pending: ['coach_confirmed', 'pending_topup', 'refund_processing'],
  pending_topup: ['coach_confirmed', 'refund_processing'],
  class_in_progress: ['pending_completion_confirmation', 'completed', 'disputed'],
  pending_completion_confirmation: ['completed', 'disputed'],
  disputed: ['refund_processing', 'completed'],
  completed: ['refund_processing'],
  coach_rejected: ['refunded'],
  refund_processing: ['refunded'],
  cancelled: [],
  refunded: [],
};

export function requireStatus(order: Order, ...statuses: OrderStatus[]): void {
  if (!statuses.includes(order.status)) throw refusal(409, 'ORDER_STATUS_INVALID');
}

/** Sets a new version. It increases even if two changes happen in the same millisecond. */
export function touch(state: State, order: Order): void {
  order.updatedAt = Math.max(state.now(), order.updatedAt + 1);
}

export function moveTo(state: State, order: Order, status: OrderStatus): void {
  if (!NEXT[order.status].includes(status)) throw refusal(409, 'ORDER_STATUS_INVALID');
  order.status = status;
  touch(state, order);
}

/** Notifies one or both sides of an order. The end of the scenario's name says which side. */
export const notifySides = (backend: Backend, order: Order, ...scenarios: Scenario[]): void =>
  notifySidesOf(backend, order, startOf(order), ...scenarios);

/** Like `notifySides`, for one of the order's lessons. */
export function notifySidesOf(
  backend: Backend,
  order: Order,
  lessonStart: number,
  ...scenarios: Scenario[]
): void {
  for (const scenario of scenarios) {
    const recipient = scenario.endsWith('_coach') ? order.coachId : order.learnerId;
    notify(backend, recipient, scenario, newsOf(order, lessonStart));
  }
}

/** What a notification says about an order below its title, with an optional note at the end. */
export function newsOf(
  { id, number, resort }: Order,
  lessonStart: number,
  note?: InThreeLanguages,
): News {
  const when = { ...DAY_AND_TIME, timeZone: resort.timezone };
  return {
    payload: { kind: 'order', order_id: id },
    body: (language) =>
      dotted(
        resortName(resort, language),
        formatInstant(lessonStart, language, when),
        number,
        note && inLanguage(language, note),
      ),
  };
}
