import { useI18n } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';

import { type AccountCopy, en } from './en';
import { zhCn } from './zh-CN';
import { zhTw } from './zh-TW';

/**
 * The texts of the profile, points and invitation pages. They are loaded with those pages instead
 * of with the catalogs, to keep the start fast.
 */
const accountCopy: Record<Locale, AccountCopy> = { en, 'zh-CN': zhCn, 'zh-TW': zhTw };

export function useAccountCopy(): AccountCopy {
  return accountCopy[useI18n().locale];
}
