/*
 * Gathers the data that the review editor starts from: the order, the saved review, the author's
 * name and the form values. The hook builds one draft store per order and user, then hands it to
 * the loader, which reads from it if there is no saved review. The same store travels on in
 * `ReviewStart`, so the editor can write to it.
 */
import { useCallback, useMemo } from 'react';

import { fetchAccountProfile } from '@/accountApi/profileApi';
import { useI18n } from '@/i18n/I18nProvider';
import { useRecord } from '@/navigation/useRecord';
import type { ApiResult } from '@/runtime/network/apiClient';
import { useAuth } from '@/session/AuthProvider';

import { fetchOrderDetail, fetchReviewBootstrap } from '../ordersApi';
import type { OrderDetail } from '../orderTypes';
import type { ReviewBootstrap } from '../reviewRecords';
import { ReviewDraftStore } from './ReviewDraftStore';
import { formOfReview, type ReviewDraft } from './reviewForm';

export interface ReviewStart extends ReviewBootstrap {
  order: OrderDetail;
  /** The name that readers will see; empty if it is not known. */
  authorName: string;
  /** The saved review, or the last draft on this device. */
  form: ReviewDraft;
  drafts: ReviewDraftStore;
}

async function loadReviewBootstrap(
  orderId: string,
  locale: string,
  drafts: ReviewDraftStore,
): Promise<ApiResult<ReviewStart>> {
  // The three requests do not depend on each other, so they run together.
  const [order, bootstrap, profile] = await Promise.all([
    fetchOrderDetail(orderId, locale),
    fetchReviewBootstrap(orderId),
    fetchAccountProfile(),
  ]);
  // If both required requests fail, the order's error is the one returned.
  if (!order.ok) return order;
  if (!bootstrap.ok) return bootstrap;
  const { review } = bootstrap.data;
  // A failed profile request only leaves the name empty; it does not block the review.
  const authorName = profile.ok ? profile.data.displayName : '';
  // A saved review wins over a draft on the device, which is then not even read.
  const form = review ? formOfReview(review) : await drafts.read();
  return { ok: true, data: { ...bootstrap.data, order: order.data, authorName, form, drafts } };
}

/** Loads everything that the review form needs. */
export function useReviewBootstrap(orderId: string) {
  const { locale } = useI18n();
  const userId = useAuth().user?.id ?? '';
  // The store holds its pending write in memory, so renders must share one instance. A new order
  // or user gets a new one.
  const drafts = useMemo(() => new ReviewDraftStore(orderId, userId), [orderId, userId]);
  const load = useCallback(
    () => loadReviewBootstrap(orderId, locale, drafts),
    [orderId, locale, drafts],
  );
  return useRecord(`review:${orderId}`, load, { once: true });
}
