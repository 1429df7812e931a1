/*
 * Turns a coach's availability state into a notice. The flag and the day count choose the title,
 * while the body text depends only on whether the search had dates.
 */
import { type Translate, useI18n } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { textForCount } from '@/i18n/textForCount';
import { Notice } from '@/ui/states/Notice';

import type { MobileCoachDetail } from '../../coachDetailTypes';

function availabilityText(
  t: Translate,
  locale: Locale,
  { hasAvailability, availableDaysInTrip: days }: MobileCoachDetail['ctaState'],
): string {
  // Zero and undefined differ: a count of 0 means no availability even if the flag is set, whereas
  // an undefined count only leaves the number out of the title. A count of 3 reaches the last
  // line.
  if (!hasAvailability || days === 0) return t('search.detailNoAvailability');
  if (days === undefined) return t('search.detailHasAvailability');
  return textForCount(t, locale, 'search.detailAvailabilityTripHint', { days });
}

interface AvailabilityBoxProps {
  state: MobileCoachDetail['ctaState'];
  /** True when the page was opened from a search with dates. */
  isForTrip: boolean;
}

/** Whether the coach has free times. */
export function AvailabilityBox({ state, isForTrip }: AvailabilityBoxProps) {
  const { locale, t } = useI18n();
  return (
    <Notice
      icon={state.hasAvailability ? 'checkmark-circle' : 'information-circle-outline'}
      text={t(isForTrip ? 'search.detailTripContextBody' : 'search.detailAvailabilityContextBody')}
      title={availabilityText(t, locale, state)}
      tone={state.hasAvailability ? 'success' : 'info'}
    />
  );
}
