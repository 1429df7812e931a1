import type { Translate } from '@/i18n/I18nProvider';
import { textForCode } from '@/i18n/textForCode';
import type { IconName } from '@/ui/content/Icon';
import type { Tone } from '@/ui/theme';

const WAITING = { icon: 'time-outline', tone: 'warning' } as const;
const FAILED = { icon: 'close', tone: 'danger' } as const;
const IN_PROGRESS = { icon: 'time-outline', tone: 'info' } as const;

const APPEARANCES = new Map<string, { icon: IconName; tone: Tone }>([
  ['submitted', WAITING],
  ['under_review', WAITING],
  ['payment_initiated', WAITING],
  ['payment_failed', FAILED],
  ['rejected', FAILED],
  ['paid', { icon: 'checkmark', tone: 'success' }],
  ['returned', { icon: 'return-down-back-outline', tone: 'info' }],
]);

export const withdrawalAppearance = (status: string) => APPEARANCES.get(status) ?? IN_PROGRESS;

/** A status that this version of the app does not know counts as in progress. */
export function withdrawalStatusText(status: string, t: Translate): string {
  const processing = t('coachWallet.ledgerWithdrawalProcessing');
  if (status === 'processing') return processing;
  return textForCode(t, 'coachWallet.status.', status, processing);
}
