import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import { type Coach, standingOf } from '../../data/coaches/coach';
import { findCoach } from '../../data/coaches/coaches';
import { type Call, requireAccount } from '../../hosted/call';

export const COACH_API = '/api/mobile/coach';

/** Returns the signed-in coach. Refuses everybody else, and banned coaches. */
export function requireCoachAccount(state: State, call: Call): Coach {
  const coach = findCoach(state, requireAccount(call).id);
  if (!coach) throw refusal(403, 'COACH_ROLE_REQUIRED');
  if (standingOf(coach) === 'banned') throw refusal(403, 'COACH_BANNED');
  return coach;
}
