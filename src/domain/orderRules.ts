/** An order that awaits its completion is completed this many days of 24 hours after the lesson. */
export const ORDER_AUTO_COMPLETE_DAYS = 3;

/** A coach answers a paid order at the latest this long before the lesson starts. */
export const COACH_RESPONSE_TIMEOUT_HOURS = 24;

type DefaultOrderWorkTab = 'action_required' | 'scheduled' | 'active';

/** The orders tab to open first: where something waits for the user, else what comes next. */
export function selectDefaultOrderWorkTab(
  counts: Readonly<Partial<Record<'action_required' | 'scheduled', number>>>,
): DefaultOrderWorkTab {
  if ((counts.action_required ?? 0) > 0) return 'action_required';
  return (counts.scheduled ?? 0) > 0 ? 'scheduled' : 'active';
}
