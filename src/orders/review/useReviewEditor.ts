/*
 * Keeps the values of a review while it is edited and saves them as a new review or as a change to
 * an existing one. Only a first review writes a draft, on each change of the form. A successful
 * save of either kind requests the removal of the draft and then reports the stars and points to
 * the caller.
 */
import { useEffect, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';

import { useSubmission } from '../common/useSubmission';
import { submitReview, updateReview } from '../ordersApi';
import { submissionOf } from './reviewForm';
import type { ReviewStart } from './useReviewBootstrap';

export interface ReviewSuccess {
  stars: number;
  /** Undefined after an edit, which earns no points. */
  points: number | undefined;
}

/** Manages the values of the form, stores them as a draft, and saves the review. */
export function useReviewEditor(start: ReviewStart, onSaved: (success: ReviewSuccess) => void) {
  const { order, review, pointsReward, drafts } = start;
  const { locale } = useI18n();
  const { busy, errorText, send } = useSubmission();
  const [form, setForm] = useState(start.form);

  useEffect(() => {
    if (!review) drafts.save(form);
  }, [review, drafts, form]);
  // Flushes the draft when the screen unmounts.
  useEffect(() => () => drafts.flush(), [drafts]);

  function save() {
    const stars = form.score;
    // Only null is refused, so a score of 0 can be saved.
    if (stars === null) return;
    const submission = submissionOf(form, stars, locale);
    const finish = (points?: number) => {
      void drafts.remove();
      onSaved({ stars, points });
    };
    if (review) {
      send(
        () => updateReview(order.orderId, submission),
        () => finish(),
      );
    } else {
      // The points in the response win even when they are 0; the expected reward is used only if
      // the response has none.
      send(
        () => submitReview(order.orderId, submission),
        ({ points }) => finish(points ?? pointsReward),
      );
    }
  }

  return { form, setForm, busy, errorText, save };
}
