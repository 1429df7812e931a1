/*
 * Provides the frame for an action of the coach that needs confirmation. The caller supplies the
 * texts and the request, while the sheet holds the typed text, checks its length and passes it on
 * without the spaces around it. Success empties the field before the parent is told; a failure
 * leaves it as it was.
 */
import { type ReactNode, useState } from 'react';

import type { ApiResult } from '@/runtime/network/apiClient';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { AppTextInput } from '@/ui/controls/AppTextInput';

import { Panel } from '../common/Panel';
import { useSubmission } from '../common/useSubmission';
import { useUnsentTextGuard } from '../common/useUnsentTextGuard';
import { GoBackButton } from './GoBackButton';
import { OrderSheet, type OrderSheetProps } from './OrderSheet';

/**
 * A minChars above 0 needs a reasonLabel too: without a field the reason stays empty and the
 * button stays disabled.
 */
interface CoachReasonSheetProps extends OrderSheetProps {
  title: string;
  summary?: ReactNode;
  description?: string;
  confirmLabel: string;
  danger?: boolean;
  /** Without it, no field for a reason is shown. */
  reasonLabel?: string;
  /**
   * Has an effect only together with reasonLabel.
   */
  reasonPlaceholder?: string;
  /** The minimum length of the trimmed reason. */
  minChars?: number;
  /**
   * Receives an empty string if nothing was typed or no field is shown.
   */
  submit: (reason: string) => Promise<ApiResult>;
}

/** Asks for confirmation and, optionally, for a reason. The text is kept when the sheet closes. */
export function CoachReasonSheet({
  visible,
  onClose,
  onSuccess,
  title,
  summary,
  description,
  confirmLabel,
  danger = false,
  reasonLabel,
  reasonPlaceholder,
  minChars = 0,
  submit,
}: CoachReasonSheetProps) {
  const { busy, errorText, send } = useSubmission();
  const [text, setText] = useState('');
  // The length check, the guard and the request all use this value, so spaces alone count as no
  // reason, and ' ok ' has a length of 2.
  const reason = text.trim();
  // The text outlives closing, so the condition includes visibility; otherwise the guard would
  // stay on for a hidden sheet.
  useUnsentTextGuard(visible && reason !== '');
  function finish() {
    setText('');
    onSuccess();
  }
  return (
    <OrderSheet
      busy={busy}
      errorText={errorText}
      footer={
        <>
          <GoBackButton busy={busy} onPress={onClose} />
          <AppButton
            disabled={reason.length < minChars}
            label={confirmLabel}
            loading={busy}
            onPress={() => send(() => submit(reason), finish)}
            variant={danger ? 'danger' : 'primary'}
          />
        </>
      }
      onClose={onClose}
      title={title}
      visible={visible}
    >
      {summary ? <Panel>{summary}</Panel> : null}
      {description ? <AppText color="textSecondary">{description}</AppText> : null}
      {reasonLabel === undefined ? null : (
        <AppTextInput
          editable={!busy}
          label={reasonLabel}
          multiline
          onChangeText={setText}
          placeholder={reasonPlaceholder}
          value={text}
        />
      )}
    </OrderSheet>
  );
}
