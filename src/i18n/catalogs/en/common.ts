/*
 * Holds English texts for general use, partly taken from startupTexts.ts.
 */
import { BUILT_IN_STARTUP_TEXTS, RETRY_TEXTS } from '../../startupTexts';

/**
 * The spread comes first, so a text written below it would replace a built-in one of the same
 * name.
 */
export const common = {
  ...BUILT_IN_STARTUP_TEXTS.en.common,
  retry: RETRY_TEXTS.en,
  loading: 'Loading…',
  startupEyebrow: 'Ski lessons in Japan',
  appName: 'Tarnova',
  loginOrRegister: 'Sign in or register',
  back: 'Back',
  cancel: 'Cancel',
  close: 'Close',
  done: 'Done',
  undo: 'Undo',
  refresh: 'Refresh',
  logout: 'Sign out',
  choosePhotoAgain: 'Please choose the photo again.',
  reopenAppForPhotos:
    'Photos cannot be opened right now. Close the app, open it again, and choose the photo there.',
};
