/*
 * Lays out the review form for both a new review and a saved one. `useReviewEditor` holds the
 * form, the busy state and the save action, and the same `field` props go to every input, each of
 * which hands back a whole new form. Whether `review` exists chooses the titles, the button text
 * and the points notice; whether it may be edited chooses between saving and leaving.
 */
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { AppButton } from '@/ui/controls/AppButton';
import { ActionBar } from '@/ui/layout/ActionBar';
import { FormScreen } from '@/ui/layout/FormScreen';
import { Notice } from '@/ui/states/Notice';

import { Caption } from '../common/Caption';
import { CardsPage } from '../common/CardsPage';
import { Quote } from '../common/Quote';
import { formatDateTimeInTz } from '../orderFormat';
import { LessonSummary } from './LessonSummary';
import { ContentField, DimensionsField, OverallField, TagsField } from './ReviewFields';
import type { ReviewStart } from './useReviewBootstrap';
import { type ReviewSuccess, useReviewEditor } from './useReviewEditor';

interface ReviewEditorProps {
  start: ReviewStart;
  /**
   * Handed to `useReviewEditor`, unlike `onDone`, which is called here from the button of a review
   * that can no longer be edited.
   */
  onSaved: (success: ReviewSuccess) => void;
  onDone: () => void;
}

export function ReviewEditor({ start, onSaved, onDone }: ReviewEditorProps) {
  // `review` is null for an order that has no review yet. The name notice appears just in that
  // case, and only if the name is known.
  const { order, authorName, review, pointsReward } = start;
  const { locale, t } = useI18n();
  const { form, setForm, busy, errorText, save } = useReviewEditor(start, onSaved);
  // A new review is editable; a saved one follows `canEdit`. This value leaves out `busy` on
  // purpose of layout: during a request the inputs lock, but the save button stays in place with
  // its loading state instead of turning into the done button.
  const editable = !review || review.canEdit;
  // What is typed during the request would be lost.
  const field = { form, editable: editable && !busy, onChange: setForm };
  // The save button needs an overall score, so a form with text or dimension stars but a null
  // score cannot be sent.
  return (
    <FormScreen padded={false} scroll={false}>
      <CardsPage>
        <SectionTitle
          subtitle={t('orders.review.publicScope')}
          title={t(review ? 'orders.review.editTitle' : 'orders.review.title')}
        />
        {authorName && !review ? (
          <Notice text={fill(t('orders.review.publicName'), { name: authorName })} />
        ) : null}
        <LessonSummary order={order} />
        <OverallField {...field} />
        <TagsField {...field} />
        <ContentField {...field} />
        <DimensionsField {...field} />
        {review?.coachReply ? (
          <Quote caption={t('orders.review.coachReply')} text={review.coachReply.content} />
        ) : null}
        {review?.canEdit && review.editDeadlineAt ? (
          <Notice
            text={fill(t('orders.review.editUntil'), {
              // In the device's time zone, because this is a deadline for the learner.
              time: formatDateTimeInTz(review.editDeadlineAt, locale),
            })}
          />
        ) : null}
        {editable ? null : <Notice text={t('orders.review.editExpired')} />}
      </CardsPage>
      <ActionBar>
        {errorText ? <Notice text={errorText} tone="danger" /> : null}
        <Caption>
          {review
            ? t('orders.review.editNoReward')
            : fill(t('orders.review.pointsDisclosure'), { points: pointsReward })}
        </Caption>
        {editable ? (
          <AppButton
            disabled={form.score === null}
            label={t(review ? 'orders.review.saveChanges' : 'orders.review.submit')}
            loading={busy}
            onPress={save}
          />
        ) : (
          <AppButton label={t('orders.review.done')} onPress={() => onDone()} />
        )}
      </ActionBar>
    </FormScreen>
  );
}
