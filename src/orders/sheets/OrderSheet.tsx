import type { ComponentProps } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { Notice } from '@/ui/states/Notice';

/**
 * The props that all sheets of an order share. Sheets stay mounted and keep their state while
 * hidden.
 */
export interface OrderSheetProps {
  visible: boolean;
  onClose: () => void;
  onSuccess: () => void;
}

interface FrameProps extends Omit<ComponentProps<typeof BottomSheet>, 'closeLabel'> {
  /** The sheet cannot be closed while a request is in progress. */
  busy: boolean;
  /** The error of the last request, shown at the end of the content. */
  errorText?: string | undefined;
}

export function OrderSheet({ busy, errorText, onClose, children, ...sheet }: FrameProps) {
  const { t } = useI18n();
  return (
    <BottomSheet
      {...sheet}
      closeLabel={t('common.close')}
      dismissOnScrim={!busy}
      onClose={busy ? () => undefined : onClose}
    >
      {children}
      {errorText ? <Notice text={errorText} tone="danger" /> : null}
    </BottomSheet>
  );
}
