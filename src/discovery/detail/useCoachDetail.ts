import { useCallback, useEffect, useMemo, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import type { CoachDetailRouteParams } from '@/navigation/routes';

import type { MobileCoachDetail } from '../coachDetailTypes';
import { addRecentlyViewedCoach } from '../recent/recentlyViewed';
import { type CoachDetailResult, mobileGetCoachDetail } from '../services/coachDetailService';

/** Changes a coach as it is known by now. */
export type ChangeCoach = (changed: (coach: MobileCoachDetail) => MobileCoachDetail) => void;

/** A coach's page, loaded anew for another coach, search or language. */
export function useCoachDetail({ id, search }: CoachDetailRouteParams) {
  const { locale } = useI18n();
  const request = useMemo(() => ({ id, search, locale }), [id, search, locale]);
  const [answer, setAnswer] = useState<{ request: object; result: CoachDetailResult }>();

  useEffect(() => {
    let isCurrent = true;
    void mobileGetCoachDetail(request.id, request.locale, request.search).then((result) => {
      if (!isCurrent) return;
      setAnswer({ request, result });
      if (result.coach) void remember(result.coach);
    });
    return () => {
      isCurrent = false;
    };
  }, [request]);

  const change = useCallback<ChangeCoach>((changed) => {
    setAnswer((latest) => {
      const coach = latest?.result.coach;
      return coach ? { ...latest, result: { coach: changed(coach) } } : latest;
    });
  }, []);

  const loading = answer?.request !== request;
  return { loading, ...answer?.result, change };
}

function remember(coach: MobileCoachDetail) {
  const { coachId, publicName: name, avatarUrl, avgRating: rating } = coach;
  const { privatePriceJpy, sportType } = coach;
  return addRecentlyViewedCoach({ coachId, name, avatarUrl, rating, privatePriceJpy, sportType });
}
