/*
 * Turns the requests of learners and coaches about an order into calls of the order rules. A table
 * lists the actions of each side, and a loop registers one POST route per entry, which finds the
 * order for that side and passes the body on. Handlers here check the form of the input, while the
 * rules they call carry out the change. Two further routes for learners offer times for a
 * reschedule and show its new price.
 */
import { isDateKey } from '../../../src/domain/dateKeys';
import { recordsOf } from '../../../src/domain/fields';
import type { AddRoutes, Backend } from '../../backendContext';
import { isRecord, type JsonRecord, text } from '../../core/json';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import type { Order } from '../../data/orders';
import { jsonBody } from '../../hosted/call';
import { acceptOrder, declineOrder } from '../../rules/orders/booking';
import {
  agreeToDispute,
  confirmCompletion,
  disagreeWithDispute,
  reportProblem,
} from '../../rules/orders/completion';
import type { Side } from '../../rules/orders/parties';
import {
  approveReschedule,
  dropTopup,
  quoteReschedule,
  rejectReschedule,
  requestReschedule,
  timesForReschedule,
} from '../../rules/orders/reschedules';
import { offeredSlot } from '../../rules/slots';
import { respond } from '../responses';
import { ORDER_PATH, requestedOrder } from './orderCall';

const ACKNOWLEDGEMENTS = ['visaWorkAuthorization', 'soleLegalLiability', 'indemnifyPlatform'];

type Action = (backend: Backend, order: Order, sent: JsonRecord) => void;

/**
 * The request contains the new times twice, as ids and as start and end times, which must match.
 */
function quoteSentTimes(state: State, order: Order, { slotIds, slots }: JsonRecord) {
  // The quote is made from the ids, and the sent times are only compared with it. The price and
  // slots that are returned never come from the client's times.
  const wanted = quoteReschedule(state, order, slotIds);
  const sent = recordsOf(slots).map((slot) => ({
    start: Date.parse(text(slot.start)),
    end: Date.parse(text(slot.end)),
  }));
  // Equal counts alone are not enough, and neither is finding each wanted slot. If 9–10 and 10–11
  // are wanted and 9–10 is sent twice, the counts agree but 10–11 has no match, so the request is
  // refused. A time that can't be parsed becomes NaN, which equals nothing and also leads to a
  // refusal.
  const agree =
    sent.length === wanted.slots.length &&
    wanted.slots.every((slot) =>
      sent.some(({ start, end }) => start === slot.start && end === slot.end),
    );
  if (!agree) throw refusal(400, 'SLOT_MISMATCH');
  return wanted;
}

/** What each side can do with an order, by the last part of the path. */
const ACTIONS: Record<Side, Record<string, Action>> = {
  student: {
    'confirm-completion': confirmCompletion,
    dispute: (backend, order, { reasonCode, description }) =>
      reportProblem(backend, order, text(reasonCode), text(description)),
    reschedule: (backend, order, sent) => {
      // Called for its check alone, and its result is dropped. It has to come first, because it
      // throws before requestReschedule can change the order.
      quoteSentTimes(backend.state, order, sent);
      requestReschedule(backend, order, sent.slotIds);
    },
    'reschedule/withdraw': (backend, order) => dropTopup(backend, order, 'withdrawn'),
  },
  coach: {
    'coach-approve': (backend, order, { visaAck }) => {
      // Each acknowledgement must be exactly true. A missing name, 1 or the string 'true' refuses
      // the approval before the order is accepted.
      if (!isRecord(visaAck) || !ACKNOWLEDGEMENTS.every((name) => visaAck[name] === true)) {
        throw refusal(400, 'COACH_VISA_ACK_INCOMPLETE');
      }
      acceptOrder(backend, order);
    },
    'coach-reject': (backend, order, { reason }) =>
      declineOrder(backend, order, text(reason).trim()),
    'reschedule/approve': approveReschedule,
    'reschedule/reject': (backend, order, { reason }) =>
      rejectReschedule(backend, order, text(reason).trim() || 'reschedule_rejected_by_coach'),
    'dispute/coach-agree': agreeToDispute,
    'dispute/coach-disagree': (backend, order, { reason }) =>
      disagreeWithDispute(backend, order, text(reason)),
  },
};

export const orderActions: AddRoutes = (backend) => {
  const { web, state } = backend;

  // The side comes from the table and not from the request. An account on the other side of the
  // order is refused by requestedOrder before the action runs.
  for (const side of ['student', 'coach'] as const) {
    for (const [name, act] of Object.entries(ACTIONS[side])) {
      web.post(`${ORDER_PATH}/${name}`, async (call) => {
        const sent = await jsonBody(call);
        // The body has already been read, so there is no await between finding the order and
        // acting on it. Another request can't change the order in between.
        act(backend, requestedOrder(state, call, side), sent);
        return respond();
      });
    }
  }

  web.get(`${ORDER_PATH}/reschedule/availability`, (call) => {
    const order = requestedOrder(state, call, 'student');
    // Without an endDate, the search covers the single day startDate.
    const { startDate, endDate = startDate } = call.req.query();
    if (!isDateKey(startDate) || !isDateKey(endDate)) throw refusal(400, 'DATE_REQUIRED');
    const slots = timesForReschedule(state, order, startDate, endDate);
    return respond({
      slots: slots.map(offeredSlot),
      resortTimezone: order.resort.timezone,
      originalHours: order.price.hours,
    });
  });

  web.post(`${ORDER_PATH}/reschedule/preview`, async (call) => {
    const sent = await jsonBody(call);
    // Uses the same check as the reschedule action, so ids and times that disagree are refused
    // here with the same code.
    const { price } = quoteSentTimes(state, requestedOrder(state, call, 'student'), sent);
    return respond({ newPayableAmount: price.payable, currency: price.currency });
  });
};
