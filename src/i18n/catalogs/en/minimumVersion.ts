/*
 * Adds the English texts shown during the version check to the built-in ones.
 */
import { BUILT_IN_STARTUP_TEXTS } from '../../startupTexts';

/**
 * Properties after the spread win over built-in ones.
 */
export const minimumVersion = {
  ...BUILT_IN_STARTUP_TEXTS.en.minimumVersion,
  checkingTitle: 'Preparing Tarnova',
  checkingHint: 'A quick version and security check is running. No action is needed.',
  checking: 'Checking app version…',
  checkingLabel: 'Checking required app version',
};
