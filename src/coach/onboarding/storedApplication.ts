import { photoPicker } from '@/platform/media/photoPicker';

import { clearLocalCoachDraft, loadLocalCoachDraft } from './application/localCoachDraft';

/** Removes the unsent application of an account that has been deleted. */
export async function forgetApplicationOf(userId: string): Promise<void> {
  const stored = await loadLocalCoachDraft();
  if (stored?.coachUserId === userId) await clearLocalCoachDraft();
}

/** The address of one file can be written in several ways, but its name is its own. */
const nameOf = ({ uri }: { uri: string }) => uri.slice(uri.lastIndexOf('/') + 1);

let tidiedFor: string | null | undefined;

/**
 * Deletes the photos that an earlier user, or an earlier run of the app, has left on the device. A
 * certificate that has yet to go up stays for its owner; one that has is only the owner's to see.
 */
export async function discardLeftPhotos(userId: string | null): Promise<void> {
  // The same user's photos may still be at work, also behind a window that was made anew.
  if (userId === tidiedFor) return;
  tidiedFor = userId;
  const left = await photoPicker.left();
  if (left.length === 0) return;
  const stored = await loadLocalCoachDraft();
  const kept = (stored?.pendingUploads ?? [])
    .filter(({ status }) => status !== 'uploaded' || stored?.coachUserId === userId)
    .map(nameOf);
  for (const photo of left) if (!kept.includes(nameOf(photo))) await photoPicker.discard(photo);
}
