import { recordsOf } from '../../../../src/domain/fields';
import type { AddRoutes } from '../../../backendContext';
import { refusal } from '../../../core/Refusal';
import type { State } from '../../../core/State';
import { iso } from '../../../core/time';
import { calendarOf, type Slot } from '../../../data/calendars';
import { zoneOf } from '../../../data/coaches/coach';
import { findOrder } from '../../../data/orders';
import { resortName } from '../../../data/resorts';
import { jsonBody } from '../../../hosted/call';
import { changeCalendar, openHoursOf } from '../../../rules/coaches/calendar';
import { learnerOfOrder } from '../../../rules/orders/parties';
import { overlap } from '../../../rules/slots';
import { respond } from '../../responses';
import { COACH_API, requireCoachAccount } from '../coachAccount';
import { onceForEachKey } from './onceForEachKey';

function slotView(state: State, slot: Slot, locale: unknown) {
  const order = findOrder(state, slot.orderId);
  return {
    id: slot.id,
    start_at: iso(slot.start),
    end_at: iso(slot.end),
    slot_type: slot.type,
    linked_order_id: slot.orderId,
    orderSummary: order && {
      student_name: learnerOfOrder(state, order).name,
      resort_name: resortName(order.resort, locale),
      order_no: order.number,
      created_at: iso(order.createdAt),
      status: order.status,
    },
  };
}

export const coachAvailability: AddRoutes = ({ web, state }) => {
  web.get(`${COACH_API}/availability`, (call) => {
    const coach = requireCoachAccount(state, call);
    const { from = '', to = '', locale } = call.req.query();
    const range = { start: Date.parse(from), end: Date.parse(to) };
    if (!(range.start < range.end)) throw refusal(400, 'INVALID_TIME_RANGE');
    const { slots, version } = calendarOf(state, coach);
    return respond({
      slots: slots
        .filter((slot) => overlap(slot, range))
        .map((slot) => slotView(state, slot, locale)),
      version,
      timezone: zoneOf(coach),
      summary: { availableHours30d: openHoursOf(state, coach) },
    });
  });

  web.post(`${COACH_API}/availability/batch`, async (call) => {
    const sent = await jsonBody(call);
    const coach = requireCoachAccount(state, call);
    const operations = recordsOf(sent.operations);
    if (operations.length === 0) throw refusal(400, 'INVALID_OPERATION');
    return respond(
      onceForEachKey(state, coach, sent.idempotencyKey, () => {
        changeCalendar(state, coach, operations, sent.expectedVersion);
        return { changed: operations.length };
      }),
    );
  });
};
