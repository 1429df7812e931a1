import { isAvailableAsync, shareAsync } from 'expo-sharing';
import { Share } from 'react-native';

import type { SharedFile } from './sharedFile';
import type { SharedLink } from './sharedLink';

/** Whether the device can hand a file to the user's other apps. */
export function isSharingAvailable(): Promise<boolean> {
  return isAvailableAsync();
}

/** Ends when the share sheet is closed, whatever became of the file; fails when it can't open. */
export function shareFile({ uri, mimeType, title }: SharedFile): Promise<void> {
  return shareAsync(uri, { mimeType, dialogTitle: title });
}

/** Whether `shareLink` only copies the address, which the user should know before. */
export const copiesLinks = () => false;

/** The same as `shareFile`, for the address of a page. */
export async function shareLink(link: SharedLink): Promise<void> {
  await Share.share({ ...link });
}
