import { isAvailableAsync, shareAsync } from 'expo-sharing';
import { Share } from 'react-native';

import type { SharedFile } from './sharedFile';
import type { SharedLink } from './sharedLink';

/** Whether the device can share files with other apps. */
export function isSharingAvailable(): Promise<boolean> {
  return isAvailableAsync();
}

/**
 * Resolves when the share sheet is closed, even if the user cancelled; rejects if it cannot open.
 */
export function shareFile({ uri, mimeType, title }: SharedFile): Promise<void> {
  return shareAsync(uri, { mimeType, dialogTitle: title });
}

/** Whether `shareLink` only copies the link, which the user should know first. */
export const copiesLinks = () => false;

/** Shares a link to a page, with the same results as `shareFile`. */
export async function shareLink(link: SharedLink): Promise<void> {
  await Share.share({ ...link });
}
