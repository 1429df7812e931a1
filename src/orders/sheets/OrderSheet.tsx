import type { ComponentProps } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { Notice } from '@/ui/states/Notice';

/** What every sheet of an order takes. Sheets stay mounted, and keep their state while hidden. */
export interface OrderSheetProps {
  visible: boolean;
  onClose: () => void;
  onSuccess: () => void;
}

interface FrameProps extends Omit<ComponentProps<typeof BottomSheet>, 'closeLabel'> {
  /** While a request runs the sheet cannot be closed. */
  busy: boolean;
  /** Why the last request failed; it ends the body. */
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
