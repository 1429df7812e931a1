import type { Translate } from '@/i18n/I18nProvider';
import { textForCode } from '@/i18n/textForCode';

/** Returns the reason why a withdrawal was refused. */
export function refusalText(code: string, t: Translate): string {
  return textForCode(t, 'coachWallet.errors.', code, t('coachWallet.operationFailed'));
}
