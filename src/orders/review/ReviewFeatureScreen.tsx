/*
 * Chooses what to show for one order's review: the saved page, the editor, a load failure or
 * loading blocks. The editor reports a save through `setSuccess`, which replaces it with the saved
 * page.
 */
import { useState } from 'react';

import { LoadFailure } from '@/ui/states/LoadFailure';
import { LoadingBlocks } from '@/ui/states/LoadingBlocks';

import { useOrderCopy } from '../orderCopy';
import { ReviewEditor } from './ReviewEditor';
import { ReviewSaved } from './ReviewSaved';
import { useReviewBootstrap } from './useReviewBootstrap';
import type { ReviewSuccess } from './useReviewEditor';

/** Lets a learner write the review of a lesson, or edit it while the server allows that. */
export function ReviewFeatureScreen({ orderId, onDone }: { orderId: string; onDone: () => void }) {
  const { err } = useOrderCopy();
  const { data: start, error, retry } = useReviewBootstrap(orderId);
  const [success, setSuccess] = useState<ReviewSuccess>();
  // Comes first because `start` is still set after a save.
  if (success) return <ReviewSaved {...success} onDone={onDone} />;
  // The key gives another order a fresh editor, so no typed state carries over.
  if (start)
    return <ReviewEditor key={orderId} onDone={onDone} onSaved={setSuccess} start={start} />;
  if (error) return <LoadFailure description={err(error)} onRetry={retry} />;
  return <LoadingBlocks heights={[84, 180, 220]} />;
}
