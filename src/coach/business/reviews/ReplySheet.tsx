import { useState } from 'react';

import { dotted } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { saveCoachReviewReply } from '@/orders/ordersApi';
import type { CoachReview } from '@/orders/reviewRecords';
import { useOneAtATime } from '@/runtime/useOneAtATime';
import { AppButton } from '@/ui/controls/AppButton';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { createStyles } from '@/ui/createStyles';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { useToast } from '@/ui/overlays/ToastProvider';

import { coachFailureText } from '../../coachFailureText';

const MIN_LENGTH = 2;
const MAX_LENGTH = 1000;

/** Replies that are not published yet, by review. They outlast their sheet, but not the app. */
const drafts = new Map<string, string>();

interface ReplySheetProps {
  review: CoachReview;
  onClose: () => void;
}

/** Writes or edits the public reply to a review. */
export function ReplySheet({ review, onClose }: ReplySheetProps) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const toast = useToast();
  const saving = useOneAtATime();
  const [text, setText] = useState(() => drafts.get(review.id) || (review.reply?.content ?? ''));

  const saveReply = async () => {
    const saved = await saveCoachReviewReply(review.id, text.trim(), locale);
    if (!saved.ok) return toast.show(coachFailureText(t, saved.error), 'error');
    drafts.delete(review.id);
    onClose();
    toast.show(t('orders.coachReviews.replySaved'), 'success');
  };

  return (
    <BottomSheet
      closeLabel={t('common.close')}
      dismissOnScrim={!saving.busy}
      footer={
        <AppButton
          disabled={text.trim().length < MIN_LENGTH}
          label={t('orders.coachReviews.publishReply')}
          loading={saving.busy}
          onPress={() => void saving.run(saveReply)}
        />
      }
      onClose={() => saving.isBusy() || onClose()}
      title={t('orders.coachReviews.replyTitle')}
      visible
    >
      <AppTextInput
        aria-label={t('orders.coachReviews.yourReply')}
        boxStyle={styles.field}
        editable={!saving.busy}
        hint={dotted(t('orders.coachReviews.publicHint'), `${text.length}/${MAX_LENGTH}`)}
        maxLength={MAX_LENGTH}
        multiline
        onChangeText={(typed) => {
          drafts.set(review.id, typed);
          setText(typed);
        }}
        placeholder={t('orders.coachReviews.replyPlaceholder')}
        value={text}
      />
    </BottomSheet>
  );
}

const useStyles = createStyles(() => ({ field: { minHeight: 130 } }));
