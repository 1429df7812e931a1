/*
 * Collects a reason and a description from the learner and submits them as a dispute about an
 * order. The reason comes from a fixed list, and the description must reach a minimum length; one
 * check both enables the button and colours the counter. The choice and the text are kept when the
 * sheet closes, and success only notifies the parent.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/controls/AppButton';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { Chip } from '@/ui/controls/Chip';
import { createStyles } from '@/ui/createStyles';
import type { BottomSheetHandle } from '@/ui/layout/useFieldAboveKeyboard';
import { Notice } from '@/ui/states/Notice';

import { Caption } from '../common/Caption';
import { PolicyHint } from '../common/PolicyHint';
import { useSubmission } from '../common/useSubmission';
import { useUnsentTextGuard } from '../common/useUnsentTextGuard';
import { submitDispute } from '../ordersApi';
import { OrderSheet, type OrderSheetProps } from './OrderSheet';

/**
 * The codes are sent with the dispute and also complete the keys of the labels: 'other' is
 * labelled by orders.dispute.reason_other. A new code therefore needs a text as well.
 */
const REASONS = ['not_completed', 'coach_absent', 'service_quality', 'other'] as const;

/** The minimum length of the texts by both parties of a dispute. */
export const DISPUTE_MIN_CHARS = 10;

/** Lets the learner report a problem with the lesson. */
export function DisputeSheet({
  orderId,
  visible,
  onClose,
  onSuccess,
}: OrderSheetProps & { orderId: string }) {
  const { t } = useI18n();
  const styles = useStyles();
  // Lets the text field tell the bottom sheet when it gains or loses focus, so that the sheet can
  // scroll to it.
  const sheet = useRef<BottomSheetHandle>(null);
  const { busy, errorText, send } = useSubmission();
  // The first reason is chosen from the start, so a dispute has a code even if the learner presses
  // no chip.
  const [reasonCode, setReasonCode] = useState<string>(REASONS[0]);
  const [text, setText] = useState('');
  // Counted and sent in this form: 8 letters with 4 spaces around them count as 8 and do not reach
  // the minimum.
  const description = text.trim();
  // A hidden sheet keeps its text, so the guard must also depend on visibility.
  useUnsentTextGuard(visible && description !== '');
  // Exactly 10 is enough. The length is in UTF-16 units, so one emoji can count as 2 or more.
  const isEnough = description.length >= DISPUTE_MIN_CHARS;
  // The error stands in the footer, next to the button, and is not given to OrderSheet, which
  // would show it twice.
  return (
    <OrderSheet
      ref={sheet}
      busy={busy}
      footer={
        <>
          {errorText ? <Notice text={errorText} tone="danger" /> : null}
          <AppButton
            disabled={!isEnough}
            label={t('orders.dispute.submit')}
            loading={busy}
            onPress={() =>
              send(() => submitDispute({ orderId, reasonCode, description }), onSuccess)
            }
          />
        </>
      }
      footerDirection="column"
      onClose={onClose}
      title={t('orders.dispute.title')}
      visible={visible}
    >
      <View aria-label={t('orders.dispute.reasonLabel')} role="radiogroup" style={styles.reasons}>
        {REASONS.map((reason) => (
          <Chip
            key={reason}
            active={reason === reasonCode}
            label={t(`orders.dispute.reason_${reason}`)}
            onPress={() => setReasonCode(reason)}
            role="radio"
          />
        ))}
      </View>
      <View style={styles.field}>
        <AppTextInput
          editable={!busy}
          label={t('orders.dispute.descriptionLabel')}
          maxFontSizeMultiplier={2}
          multiline
          numberOfLines={4}
          onBlur={({ target }) => sheet.current?.clearFocusedInput(target)}
          onChangeText={setText}
          onFocus={({ target }) => sheet.current?.scrollToFocusedInput(target)}
          placeholder={t('orders.dispute.descriptionPlaceholder')}
          value={text}
        />
        <Caption color={isEnough ? 'success' : 'textSecondary'}>
          {fill(t('orders.dispute.charsHint'), { n: description.length })}
        </Caption>
      </View>
      <PolicyHint text={t('orders.dispute.slaHint')} />
    </OrderSheet>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  reasons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
  field: { gap: spacing.space1 },
}));
