import type { AddRoutes } from '../../../backendContext';
import type { State } from '../../../core/State';
import { CERTIFICATIONS } from '../../../data/certifications';
import { applicationOf } from '../../../data/coaches/applications';
import { type Coach, FREE_CANCEL_DAYS } from '../../../data/coaches/coach';
import { findCoach } from '../../../data/coaches/coaches';
import { UPLOAD_RULES } from '../../../data/coaches/uploads';
import { RESORTS } from '../../../data/resorts';
import { requireAccount } from '../../../hosted/call';
import { draftPercent } from '../../../rules/coaches/application';
import { gateOf, readinessOf } from '../../../rules/coaches/gate';
import { BOOKING_POLICY } from '../../../rules/slots';
import { respond } from '../../responses';
import { COACH_API } from '../coachAccount';
import { resortView } from '../resortView';

const LIMITS = {
  bookingPolicy: BOOKING_POLICY,
  resorts: Object.values(RESORTS).map(resortView),
  cancellationPolicies: FREE_CANCEL_DAYS,
  uploads: UPLOAD_RULES,
  certificationMatrix: CERTIFICATIONS,
};

const tools = (areOn: boolean) => ({ onboarding: areOn, availabilityBatch: areOn, pricing: areOn });

/**
 * Tells coaches how far they are. Unlike all other coach routes it also serves learners and banned
 * coaches.
 */
export const launchBootstrap: AddRoutes = ({ web, state }) => {
  web.get(`${COACH_API}/launch/bootstrap`, (call) => {
    const coachUserId = requireAccount(call).id;
    const coach = findCoach(state, coachUserId);
    const gate = coach ? gateOf(state, coach) : 'student';
    if (!coach || gate === 'banned') {
      return respond({
        gate,
        coachUserId,
        draftSummary: { percent: 0 },
        featureFlags: tools(false),
      });
    }
    return respond({
      gate,
      coachUserId,
      ...progressOf(state, coach),
      featureFlags: tools(true),
      limits: LIMITS,
    });
  });
};

function progressOf(state: State, coach: Coach) {
  const { draft, currentStep, underReview, note } = applicationOf(state, coach);
  const readiness = readinessOf(state, coach);
  const items = Object.entries(readiness).map(([key, complete]) => ({ key, complete }));
  const done = items.filter(({ complete }) => complete).length;
  return {
    readiness: { percent: Math.round((done / items.length) * 100), items },
    draftSummary: { percent: draftPercent(draft) },
    currentStep,
    approvalReason: note,
    certificationReviewPending: readiness.approval && underReview !== undefined,
  };
}
