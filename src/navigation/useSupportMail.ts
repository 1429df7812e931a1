import { LEGAL_SUPPORT_EMAIL } from '@/domain/legal/operator';
import { useI18n } from '@/i18n/I18nProvider';
import { openUrl } from '@/platform/openUrl';
import { useDialog } from '@/ui/overlays/DialogProvider';

/**
 * Returns the function that starts a mail to support. A phone without a mail app shows the address
 * instead, which can be copied.
 */
export function useSupportMail(): () => void {
  const { t } = useI18n();
  const { ask } = useDialog();
  return () => {
    openUrl(`mailto:${LEGAL_SUPPORT_EMAIL}`).catch(() =>
      ask({ title: t('navigation.about.support'), message: LEGAL_SUPPORT_EMAIL }),
    );
  };
}
