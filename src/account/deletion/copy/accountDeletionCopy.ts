import { useI18n } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';

import { type AccountDeletionCopy, en } from './en';
import { zhCn } from './zh-CN';
import { zhTw } from './zh-TW';

/** The texts must not promise more than the terms and the privacy policy. */
const accountDeletionCopy: Record<Locale, AccountDeletionCopy> = {
  en,
  'zh-CN': zhCn,
  'zh-TW': zhTw,
};

export function useAccountDeletionCopy(): AccountDeletionCopy {
  return accountDeletionCopy[useI18n().locale];
}
