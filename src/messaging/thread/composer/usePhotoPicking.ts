import { useCallback, useEffect } from 'react';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { photoPicker } from '@/platform/media/photoPicker';
import type { PickedPhoto } from '@/platform/media/photoPickerContract';
import { useDialog } from '@/ui/overlays/DialogProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

import type { Conversation } from '../Conversation';

const MEGABYTE = 1024 * 1024;

/** Returns a function that lets the user pick photos for the next message. */
export function usePhotoPicking({ userId, threadId, photos }: Conversation, maxImageBytes: number) {
  const { t } = useI18n();
  const { ask } = useDialog();
  const { show } = useToast();
  const purpose = `message:${userId}:${threadId}`;

  const add = useCallback(
    (picked: PickedPhoto[]) => {
      const problem = photos.add(picked);
      const size = Math.floor((maxImageBytes / MEGABYTE) * 10) / 10;
      if (problem) show(fill(t(`messages.images.${problem}`), { size }), 'warning');
    },
    [maxImageBytes, photos, show, t],
  );
  useEffect(() => void photoPicker.takeInterrupted(purpose).then(add), [add, purpose]);

  return async (): Promise<void> => {
    if (!(await photoPicker.requestAccess())) {
      const title = t('messages.images.permissionTitle');
      await ask({ title, message: t('messages.images.permissionBody') });
      return;
    }
    const limit = photos.room();
    if (limit <= 0) {
      await ask({ title: t('messages.images.tooMany') });
      return;
    }
    try {
      add(await photoPicker.pick({ quality: 0.65, limit, purpose }));
    } catch {
      show(t('state.errorBody'), 'error');
    }
  };
}
