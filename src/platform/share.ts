import { isAvailableAsync, shareAsync } from 'expo-sharing';

import type { SharedFile } from './sharedFile';

/** Whether the device can hand a file to the user's other apps. */
export function isSharingAvailable(): Promise<boolean> {
  return isAvailableAsync();
}

/** Ends when the share sheet is closed, whatever became of the file; fails when it can't open. */
export function shareFile({ uri, mimeType, title }: SharedFile): Promise<void> {
  return shareAsync(uri, { mimeType, dialogTitle: title });
}
