import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useToast } from '@/ui/ToastProvider';

import { reportMobileReview } from '../../coachReviewService';

/** The report of one review to the safety team, from the open sheet to the answer. */
export function useReviewReport() {
  const { t } = useI18n();
  const { show } = useToast();
  const [reviewId, setReviewId] = useState<string>();
  const [state, setState] = useState<'choosing' | 'sending' | 'failed'>('choosing');
  const busy = state === 'sending';

  async function send(reasonCode: string) {
    if (!reviewId || busy) return;
    setState('sending');
    const { ok } = await reportMobileReview(reviewId, reasonCode);
    setState(ok ? 'choosing' : 'failed');
    if (!ok) return;
    setReviewId(undefined);
    show(t('search.detailReviewReportSuccess'), 'success');
  }

  return {
    reviewId,
    busy,
    failed: state === 'failed',
    open(id: string) {
      setState('choosing');
      setReviewId(id);
    },
    close() {
      if (!busy) setReviewId(undefined);
    },
    submit: (reasonCode: string) => void send(reasonCode),
  };
}

export type ReviewReport = ReturnType<typeof useReviewReport>;
