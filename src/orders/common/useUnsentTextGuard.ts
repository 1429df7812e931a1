import { useI18n } from '@/i18n/I18nProvider';
import { useLeaveGuard } from '@/navigation/useLeaveGuard';

/** Asks before a link or another tab closes the page of a text that is being written. */
export function useUnsentTextGuard(isWriting: boolean): void {
  const { t } = useI18n();
  useLeaveGuard(isWriting, {
    title: t('orders.detail.unsentTitle'),
    message: t('orders.detail.unsentBody'),
    stayLabel: t('orders.detail.keepWriting'),
    leaveLabel: t('orders.detail.discard'),
  });
}
