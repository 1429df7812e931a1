export const minimumVersion = {
  checkingTitle: 'Preparing Tarnova',
  checkingHint: 'A quick version and security check is running. No action is needed.',
  checking: 'Checking app version…',
  checkingLabel: 'Checking required app version',
  updateTitle: 'Update required',
  updateMessage: 'Tarnova {version} or later is required to continue.',
  recommendedTitle: 'A new version is available',
  recommendedMessage: 'Update to Tarnova {version} for the latest improvements.',
  downloadApk: 'Download Android APK',
  later: 'Later',
  openStore: 'Open app store',
  openingStore: 'Opening app store…',
  storeFailed: 'The app store could not be opened. Check your device settings and try again.',
  unavailableTitle: 'Version check unavailable',
  unavailableMessage:
    'We could not verify the required app version. Check your connection and try again.',
  retry: 'Retry version check',
};
