import { textForCode } from '@/i18n/codeTexts';
import type { Translate } from '@/i18n/I18nProvider';

/** Why a withdrawal was not made. */
export function refusalText(code: string, t: Translate): string {
  return textForCode(t, 'coachWallet.errors.', code, t('coachWallet.operationFailed'));
}
