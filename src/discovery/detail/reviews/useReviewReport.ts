import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

import { reportMobileReview } from '../../api/coachReviewsApi';

/** The state of reporting a review to the safety team. */
export function useReviewReport() {
  const { t } = useI18n();
  const { show } = useToast();
  const [reviewId, setReviewId] = useState<string>();
  const [busy, setBusy] = useState(false);

  async function submitReviewReport(reasonCode: string) {
    if (!reviewId || busy) return;
    setBusy(true);
    const { ok } = await reportMobileReview(reviewId, reasonCode);
    setBusy(false);
    if (!ok) return show(t('search.detailReviewReportFailed'), 'error');
    setReviewId(undefined);
    show(t('search.detailReviewReportSuccess'), 'success');
  }

  return {
    reviewId,
    busy,
    open: (id: string) => setReviewId(id),
    close() {
      if (!busy) setReviewId(undefined);
    },
    submit: (reasonCode: string) => void submitReviewReport(reasonCode),
  };
}

export type ReviewReport = ReturnType<typeof useReviewReport>;
