import { PickerNotOpened } from '@/platform/media/photoPickerContract';

import type { Translate } from './I18nProvider';

/** Tells what to do after `photoPicker.pick` has failed, or returns the fallback. */
export function pickFailureText(t: Translate, thrown: unknown, fallback: string): string {
  if (!(thrown instanceof PickerNotOpened)) return fallback;
  return t(thrown.isLasting ? 'common.reopenAppForPhotos' : 'common.choosePhotoAgain');
}
