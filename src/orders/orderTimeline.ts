import type { OrderDisplayState, TimelineStage } from '@/domain/orderDisplayState';
import type { MessageCatalog } from '@/i18n/catalogs/messageCatalog';

export interface OrderTimelineStep {
  key: TimelineStage;
  labelKey: keyof MessageCatalog['orders']['timeline'];
  state: 'done' | 'active' | 'warning' | 'blocked' | 'upcoming';
}

const STEPS: [TimelineStage, OrderTimelineStep['labelKey']][] = [
  ['submitted', 'timelineSubmitted'],
  ['payment', 'timelinePayment'],
  ['coach_confirm', 'timelineCoachConfirm'],
  ['scheduled', 'timelineScheduled'],
  ['lesson', 'timelineLesson'],
  ['completion', 'timelineCompletion'],
  ['completed', 'timelineCompleted'],
];

const BOOKED: OrderTimelineStep = {
  key: 'submitted',
  labelKey: 'timelineSubmitted',
  state: 'done',
};

export function getOrderTimelineSteps({
  timelineStage: stage,
  severity,
}: Pick<OrderDisplayState, 'timelineStage' | 'severity'>): OrderTimelineStep[] {
  if (stage === 'closed') {
    const state = severity === 'danger' ? 'blocked' : 'active';
    return [BOOKED, { key: stage, labelKey: 'timelineClosed', state }];
  }
  if (stage === 'exception') {
    return [BOOKED, { key: stage, labelKey: 'timelineException', state: 'warning' }];
  }
  // While a new time or price is being agreed, the lesson is not scheduled, and no step is active.
  const reached = stage === 'reschedule' || stage === 'topup' ? 'scheduled' : stage;
  const rank = STEPS.findIndex(([key]) => key === reached);
  const current = severity === 'warning' ? 'warning' : 'active';
  return STEPS.map(([key, labelKey], place) => {
    if (key === stage) return { key, labelKey, state: current };
    return { key, labelKey, state: place < rank ? 'done' : 'upcoming' };
  });
}
