import { LEGAL_SUPPORT_EMAIL } from '@/domain/legal/operator';
import { openUrl } from '@/platform/openUrl';
import { buildWebUrl } from '@/runtime/network/webUrls';

/** Opens a URL outside of the app. Errors are ignored, because the system reports them itself. */
export function openExternally(url: string): void {
  openUrl(url).catch(() => undefined);
}

export const openHelp = (locale: string) => openExternally(buildWebUrl(`/${locale}/help`));

export const writeToSupport = () => openExternally(`mailto:${LEGAL_SUPPORT_EMAIL}`);

export const openCoachAgreement = (locale: string) =>
  openExternally(buildWebUrl(`/${locale}/legal/coach-onboarding-agreement`));
