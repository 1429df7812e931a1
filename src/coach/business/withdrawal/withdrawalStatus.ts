import { textForCode } from '@/i18n/codeTexts';
import type { Translate } from '@/i18n/I18nProvider';

/** A state that this version of the app does not know is one on the way. */
export function withdrawalStatusText(status: string, t: Translate): string {
  const processing = t('coachWallet.ledgerWithdrawalProcessing');
  if (status === 'processing') return processing;
  return textForCode(t, 'coachWallet.status.', status, processing);
}
