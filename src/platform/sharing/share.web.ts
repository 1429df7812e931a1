import { files } from '../files/files';
import type { SharedFile } from './sharedFile';
import type { SharedLink } from './sharedLink';

/**
 * Always possible: `shareFile` saves the file, because browsers can share only a few file types.
 */
export function isSharingAvailable(): Promise<boolean> {
  return Promise.resolve(true);
}

export async function shareFile({ uri }: SharedFile): Promise<void> {
  const link = document.createElement('a');
  link.href = await files.viewableUri(uri);
  link.download = uri.slice(uri.lastIndexOf('/') + 1);
  link.click();
}

/** Many browsers cannot share. */
export const copiesLinks = () => !('share' in navigator);

export async function shareLink({ title, message, url }: SharedLink): Promise<void> {
  if (copiesLinks()) return navigator.clipboard.writeText(url);
  try {
    await navigator.share({ title, text: message, url });
  } catch (error) {
    const wasClosed = error instanceof DOMException && error.name === 'AbortError';
    if (!wasClosed) throw error;
  }
}
