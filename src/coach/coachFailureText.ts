import type { Translate } from '@/i18n/I18nProvider';

/** The text for a failure without its own message. The error code is included for support. */
export function coachFailureText(t: Translate, code: string): string {
  const sentence = t('state.errorBody');
  // Full-width Chinese brackets need no space before them.
  return sentence.endsWith('。') ? `${sentence}（${code}）` : `${sentence} (${code})`;
}
