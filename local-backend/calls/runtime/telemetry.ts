import { isRecord } from '../../core/json';
import { refusal } from '../../core/refusal';
import type { Family } from '../../family';
import { sentRecord, signedIn } from '../../hosted/call';
import { answer } from '../answers';

const MAX_EVENTS = 10;

export const telemetry: Family = ({ web }) => {
  web.post('/api/mobile/telemetry/errors', async (call) => {
    signedIn(call);
    const { events } = await sentRecord(call);
    const isBatch = Array.isArray(events) && events.length > 0 && events.length <= MAX_EVENTS;
    if (!isBatch || !events.every((event) => isRecord(event) && event.schema_version === 1)) {
      throw refusal(400, 'INVALID_EVENTS');
    }
    return answer({ accepted: events.length });
  });
};
