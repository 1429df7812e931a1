import { useI18n } from '@/i18n/I18nProvider';
import { copiesLinks, shareLink } from '@/platform/sharing/share';
import type { SharedLink } from '@/platform/sharing/sharedLink';

import { useDialog } from './DialogProvider';

/**
 * Gives how to share a page's address with the user's other apps; where that can't be done, the
 * user is offered to copy it. Fails when the share sheet can't open.
 */
export function useShareLink() {
  const { t } = useI18n();
  const { ask } = useDialog();
  return async (link: SharedLink): Promise<void> => {
    if (copiesLinks()) {
      const answer = await ask({
        title: link.title,
        message: link.message,
        actions: [{ label: t('coachLaunch.videoGuideStepCopy'), value: 'copy' }],
        cancelLabel: t('common.cancel'),
      });
      if (!answer) return;
    }
    await shareLink(link);
  };
}
