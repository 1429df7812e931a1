import type { Backend } from '../../backendContext';
import { applications, REFUSAL_NOTE } from '../../data/coaches/applications';
import { findCoach } from '../../data/coaches/coaches';
import { decideApplication } from './application';

const REVIEW_MS = 20_000;

/** Decides applications automatically for people who try the app alone. */
export function decideDueApplications(backend: Backend): void {
  const { state, hasTestControls } = backend;
  if (hasTestControls) return;
  for (const [coachId, { underReview }] of applications(state)) {
    if (state.now() < (underReview?.submittedAt ?? Infinity) + REVIEW_MS) continue;
    const coach = findCoach(state, coachId);
    const isRefused = /REFUSE/i.test(underReview?.draft.identity.documentNumber ?? '');
    if (coach) decideApplication(backend, coach, isRefused ? REFUSAL_NOTE : undefined);
  }
}
