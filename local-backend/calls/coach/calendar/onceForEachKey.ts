import { text } from '../../../core/json';
import { refusal } from '../../../core/Refusal';
import { records, type State } from '../../../core/State';
import type { Coach } from '../../../data/coaches/coach';

const firstResults = records(() => new Map<string, object>());

/** Returns the first result if a write is repeated with the same key, and changes nothing again. */
export function onceForEachKey(state: State, coach: Coach, key: unknown, write: () => object) {
  if (!text(key)) throw refusal(400, 'IDEMPOTENCY_KEY_REQUIRED');
  const name = `${coach.id} ${text(key)}`;
  const data = firstResults(state).get(name) ?? write();
  firstResults(state).set(name, data);
  return data;
}
