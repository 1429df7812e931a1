import { photoPicker } from '@/platform/media/photoPicker';

import { loadLocalCoachDraft } from './application/localCoachDraft';

/** The URI of a file can be written in several ways, but its name is unique. */
const nameOf = ({ uri }: { uri: string }) => uri.slice(uri.lastIndexOf('/') + 1);

let tidiedFor: string | null | undefined;

/**
 * Deletes the photos that an earlier user or an earlier run of the app left on the device.
 * Certificates that are not uploaded yet are kept for their owner. Uploaded ones are only kept
 * while their owner is signed in.
 */
export async function discardLeftPhotos(userId: string | null): Promise<void> {
  // The same user's photos may still be uploading, even if the app's window was recreated.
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
