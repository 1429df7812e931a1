/*
 * Takes batches of one to ten error events from signed-in accounts and answers with their number,
 * without storing them.
 */
import type { AddRoutes } from '../../backendContext';
import { isRecord } from '../../core/json';
import { refusal } from '../../core/Refusal';
import { jsonBody, requireAccount } from '../../hosted/call';
import { respond } from '../responses';

const MAX_EVENTS = 10;

export const telemetry: AddRoutes = ({ web }) => {
  web.post('/api/mobile/telemetry/errors', async (call) => {
    requireAccount(call);
    const { events } = await jsonBody(call);
    const isBatch = Array.isArray(events) && events.length > 0 && events.length <= MAX_EVENTS;
    // One malformed event refuses the whole batch, so the accepted number is always the number
    // sent.
    if (!isBatch || !events.every((event) => isRecord(event) && event.schema_version === 1)) {
      throw refusal(400, 'INVALID_EVENTS');
    }
    return respond({ accepted: events.length });
  });
};
