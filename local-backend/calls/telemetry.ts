/*
 * Takes batches of error events from signed-in clients, checks their form and answers with the
 * number accepted. The events are not stored or passed on here.
 */
import { isRecord, sentRecord, signedIn, type Family } from '../core/family';
import { refusal } from '../core/refusal';

const MAX_EVENTS = 10;

const telemetry: Family = ({ web }) => {
  web.post('/api/mobile/telemetry/errors', async (call) => {
    signedIn(call);
    const { events } = await sentRecord(call);
    const isBatch = Array.isArray(events) && events.length > 0 && events.length <= MAX_EVENTS;
    // One malformed event refuses the whole batch.
    if (!isBatch || !events.every((event) => isRecord(event) && event.schema_version === 1)) {
      throw refusal(400, 'INVALID_EVENTS');
    }
    return Response.json({ ok: true, data: { accepted: events.length } });
  });
};

export default telemetry;
