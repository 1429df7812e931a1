import type { Translate } from '@/i18n/I18nProvider';

/** For a failure that has no text of its own: people read the sentence, support reads the code. */
export function coachFailureText(t: Translate, code: string): string {
  const sentence = t('state.errorBody');
  // Chinese brackets are as wide as its letters, and stand without a blank.
  return sentence.endsWith('。') ? `${sentence}（${code}）` : `${sentence} (${code})`;
}
