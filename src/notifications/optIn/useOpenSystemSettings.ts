import { useI18n } from '@/i18n/I18nProvider';
import { openSystemSettings } from '@/platform/device/systemSettings';
import { useToast } from '@/ui/overlays/ToastProvider';

/**
 * Opens the app's page in the system settings. Browsers do not allow that, so there the user is
 * told where to find them.
 */
export function useOpenSystemSettings(): () => Promise<void> {
  const { t } = useI18n();
  const toast = useToast();
  return async () => {
    if (!(await openSystemSettings())) toast.show(t('notificationOptIn.changeInSettings'), 'info');
  };
}
