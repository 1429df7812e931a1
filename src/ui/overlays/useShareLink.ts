import { useI18n } from '@/i18n/I18nProvider';
import { copiesLinks, shareLink } from '@/platform/sharing/share';
import type { SharedLink } from '@/platform/sharing/sharedLink';

import { useDialog } from './DialogProvider';

/**
 * Returns a function that shares a link with other apps. Where sharing is not possible, it offers
 * to copy the link. It rejects when the share sheet cannot open.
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
