import { useCallback } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import type { CoachDetailRouteParams } from '@/navigation/routes';
import { useRecord } from '@/navigation/useRecord';
import type { LoadResult } from '@/runtime/RecordLoader';

import { mobileGetCoachDetail } from '../api/coachDetailApi';
import type { CoachSearchError } from '../api/searchErrors';
import type { MobileCoachDetail } from '../coachDetailTypes';
import { addRecentlyViewedCoach } from '../recent/recentlyViewed';

/** Updates the current coach with a function of its latest value. */
export type ChangeCoach = (
  change: (coach: MobileCoachDetail | null) => MobileCoachDetail | null,
) => void;

/** Loads a coach's page; null when the coach does not exist or has no public page. */
export function useCoachDetail({ id, search }: CoachDetailRouteParams) {
  const { locale } = useI18n();
  const load = useCallback(async (): Promise<
    LoadResult<MobileCoachDetail | null, CoachSearchError>
  > => {
    const { coach, error } = await mobileGetCoachDetail(id, locale, search);
    if (coach) void remember(coach);
    return error ? { ok: false, error } : { ok: true, data: coach };
  }, [id, locale, search]);
  return useRecord(`coach:${id}`, load, { once: true });
}

function remember(coach: MobileCoachDetail) {
  const { coachId, publicName: name, avatarUrl, avgRating: rating } = coach;
  const { privatePriceJpy, sportType } = coach;
  return addRecentlyViewedCoach({ coachId, name, avatarUrl, rating, privatePriceJpy, sportType });
}
