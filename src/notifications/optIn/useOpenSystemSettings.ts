import { useI18n } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { openSystemSettings } from '@/platform/device/systemSettings';
import { useToast } from '@/ui/overlays/ToastProvider';

// Only browsers need this text, since they do not let a page open their settings. The catalogs have
// no text for it.
const INSTRUCTIONS: Record<Locale, string> = {
  en: 'Change notifications for Tarnova in the settings of your browser or phone.',
  'zh-CN': '请在浏览器或手机的设置中更改 Tarnova 的通知权限。',
  'zh-TW': '請在瀏覽器或手機的設定中變更 Tarnova 的通知權限。',
};

/** Opens the app's page in the system settings, or tells the user where to find it. */
export function useOpenSystemSettings(): () => Promise<void> {
  const { locale } = useI18n();
  const toast = useToast();
  return async () => {
    if (!(await openSystemSettings())) toast.show(INSTRUCTIONS[locale], 'info');
  };
}
