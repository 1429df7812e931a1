import { useI18n } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { writeToSupport } from '@/navigation/webPages';
import { SignOutButton } from '@/session/SignOutButton';
import { AppButton } from '@/ui/controls/AppButton';

import { StartupError } from './StartupError';

const TEXTS: Record<Locale, { title: string; description: string }> = {
  en: {
    title: 'This account can’t be used',
    description: 'Contact Tarnova support, or sign out and use another account.',
  },
  'zh-CN': {
    title: '此账号无法使用',
    description: '请联系 Tarnova 客服，或退出后换个账号。',
  },
  'zh-TW': { title: '此帳號無法使用', description: '請聯絡 Tarnova 客服，或登出後換個帳號。' },
};

/** Shown for an account that the server refuses, where trying again rarely helps. */
export function RefusedAccount({ onRetry }: { onRetry: () => void }) {
  const { locale, t } = useI18n();
  return (
    <StartupError {...TEXTS[locale]}>
      <SignOutButton isMain />
      <AppButton
        label={t('navigation.about.support')}
        onPress={writeToSupport}
        variant="secondary"
      />
      <AppButton label={t('common.retry')} onPress={onRetry} variant="secondary" />
    </StartupError>
  );
}
