/**
 * An order that waits for its completion is completed automatically after this many days of 24
 * hours from the lesson.
 */
export const ORDER_AUTO_COMPLETE_DAYS = 3;

/** A coach must respond to a paid order at least this long before the lesson starts. */
export const COACH_RESPONSE_TIMEOUT_HOURS = 24;

type DefaultOrderWorkTab = 'action_required' | 'scheduled' | 'active';

/**
 * Selects the first orders tab to open: the one where the user has to act, or else the next
 * lessons.
 */
export function selectDefaultOrderWorkTab(
  counts: Readonly<Partial<Record<'action_required' | 'scheduled', number>>>,
): DefaultOrderWorkTab {
  if ((counts.action_required ?? 0) > 0) return 'action_required';
  return (counts.scheduled ?? 0) > 0 ? 'scheduled' : 'active';
}
