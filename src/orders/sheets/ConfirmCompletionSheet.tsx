/*
 * Asks for confirmation that a lesson is complete and sends the request. Success goes straight to
 * the parent, while closing first clears the error, so that the sheet does not reopen with an old
 * message.
 */
import { useI18n } from '@/i18n/I18nProvider';
import type { ApiResult } from '@/runtime/network/apiClient';
import { AppButton } from '@/ui/controls/AppButton';
import { Notice } from '@/ui/states/Notice';

import { PolicyHint } from '../common/PolicyHint';
import { useSubmission } from '../common/useSubmission';
import { GoBackButton } from './GoBackButton';
import { OrderSheet, type OrderSheetProps } from './OrderSheet';

interface ConfirmCompletionSheetProps extends OrderSheetProps {
  autoCompleteMessage: string;
  submit: () => Promise<ApiResult>;
}

export function ConfirmCompletionSheet(sheet: ConfirmCompletionSheetProps) {
  const { t } = useI18n();
  const { busy, errorText, clearError, send } = useSubmission();
  // Serves both the button and the sheet's own way of closing, so neither leaves an error behind.
  function close() {
    clearError();
    sheet.onClose();
  }
  // The footer shows the error above the button. It is therefore not passed to OrderSheet, which
  // would repeat it at the end of the content.
  return (
    <OrderSheet
      busy={busy}
      footer={
        <>
          {errorText ? <Notice text={errorText} tone="danger" /> : null}
          <AppButton
            label={t('orders.action.confirmCompletion')}
            loading={busy}
            onPress={() => send(sheet.submit, sheet.onSuccess)}
          />
          <GoBackButton busy={busy} onPress={close} />
        </>
      }
      footerDirection="column"
      onClose={close}
      title={t('orders.detail.confirmCompletionTitle')}
      visible={sheet.visible}
    >
      <Notice
        icon="checkmark-circle-outline"
        text={t('orders.detail.confirmCompletionEffect')}
        title={t('orders.detail.confirmCompletionPrompt')}
      />
      <PolicyHint text={sheet.autoCompleteMessage} />
    </OrderSheet>
  );
}
