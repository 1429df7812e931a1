import { openUrl } from '@/platform/openUrl';
import { buildWebUrl } from '@/runtime/network/webUrls';

/** Opens a web page in the browser. Does nothing on a phone without one. */
export function openExternally(url: string): void {
  openUrl(url).catch(() => undefined);
}

export const openHelp = (locale: string) => openExternally(buildWebUrl(`/${locale}/help`));

export const openCoachAgreement = (locale: string) =>
  openExternally(buildWebUrl(`/${locale}/legal/coach-onboarding-agreement`));
