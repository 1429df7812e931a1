import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { pickFailureText } from '@/i18n/pickFailureText';
import { photoPicker } from '@/platform/media/photoPicker';
import type { PickedPhoto } from '@/platform/media/photoPickerContract';
import { useDialog } from '@/ui/overlays/DialogProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

import type { Conversation } from '../Conversation';

const MEGABYTE = 1024 * 1024;

/** Returns a function that lets the user pick photos for the next message. */
export function usePhotoPicking({ photos }: Conversation, maxImageBytes: number) {
  const { t } = useI18n();
  const { ask } = useDialog();
  const { show } = useToast();

  const add = (picked: PickedPhoto[]) => {
    const problem = photos.add(picked);
    const size = Math.floor((maxImageBytes / MEGABYTE) * 10) / 10;
    if (problem) show(fill(t(`messages.images.${problem}`), { size }), 'warning');
  };

  return async (): Promise<void> => {
    const limit = photos.room();
    if (limit <= 0) {
      await ask({ title: t('messages.images.tooMany') });
      return;
    }
    try {
      add(await photoPicker.pick({ quality: 0.65, limit }));
    } catch (thrown) {
      show(pickFailureText(t, thrown, t('state.errorBody')), 'error');
    }
  };
}
