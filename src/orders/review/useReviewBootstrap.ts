import { useEffect, useMemo, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useAuth } from '@/session/AuthProvider';

import type { OrderApiResult } from '../ordersApi';
import { fetchOrderDetail, fetchReviewBootstrap } from '../ordersService';
import type { OrderDetail } from '../orderTypes';
import type { ReviewBootstrap } from '../reviewRecords';
import { ReviewDraftStore } from './reviewDraftStore';
import { formOfReview, type ReviewDraft } from './reviewForm';

export interface ReviewStart extends ReviewBootstrap {
  order: OrderDetail;
  /** The saved review, or else what was last entered on this device. */
  form: ReviewDraft;
  drafts: ReviewDraftStore;
}

async function loadReviewBootstrap(
  orderId: string,
  locale: string,
  userId: string,
): Promise<OrderApiResult<ReviewStart>> {
  const [order, bootstrap] = await Promise.all([
    fetchOrderDetail(orderId, locale),
    fetchReviewBootstrap(orderId),
  ]);
  if (!order.ok) return order;
  if (!bootstrap.ok) return bootstrap;
  const { review } = bootstrap.data;
  const drafts = new ReviewDraftStore(orderId, userId);
  const form = review ? formOfReview(review) : await drafts.read();
  return { ok: true, data: { ...bootstrap.data, order: order.data, form, drafts } };
}

/** All that the review's form begins with; no result while it is being loaded. */
export function useReviewBootstrap(orderId: string) {
  const { locale } = useI18n();
  const userId = useAuth().user?.id ?? '';
  const [attempt, setAttempt] = useState(0);
  const question = useMemo(
    () => ({ orderId, locale, userId, attempt }),
    [orderId, locale, userId, attempt],
  );
  const [answer, setAnswer] = useState<{ question: object; result: OrderApiResult<ReviewStart> }>();
  useEffect(() => {
    let isWanted = true;
    void loadReviewBootstrap(question.orderId, question.locale, question.userId).then(
      (result) => isWanted && setAnswer({ question, result }),
    );
    return () => {
      isWanted = false;
    };
  }, [question]);
  return {
    result: answer?.question === question ? answer.result : undefined,
    retry: () => setAttempt(attempt + 1),
  };
}
