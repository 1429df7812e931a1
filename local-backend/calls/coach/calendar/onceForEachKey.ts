import { text } from '../../../core/json';
import { refusal } from '../../../core/refusal';
import { records, type State } from '../../../core/state';
import type { Coach } from '../../../data/coaches/coach';

const firstAnswers = records(() => new Map<string, object>());

/** A write that comes again with its key gets its first answer, and changes nothing. */
export function onceForEachKey(state: State, coach: Coach, key: unknown, write: () => object) {
  if (!text(key)) throw refusal(400, 'IDEMPOTENCY_KEY_REQUIRED');
  const name = `${coach.id} ${text(key)}`;
  const data = firstAnswers(state).get(name) ?? write();
  firstAnswers(state).set(name, data);
  return data;
}
