import { useState } from 'react';

import { LoadFailure } from '@/ui/states/LoadFailure';
import { LoadingBlocks } from '@/ui/states/LoadingBlocks';

import { useOrderCopy } from '../orderCopy';
import { ReviewEditor } from './ReviewEditor';
import { ReviewSaved } from './ReviewSaved';
import { useReviewBootstrap } from './useReviewBootstrap';
import type { ReviewSuccess } from './useReviewEditor';

/** A learner writes the review of a lesson, or edits it while the server allows that. */
export function ReviewFeatureScreen({ orderId, onDone }: { orderId: string; onDone: () => void }) {
  const { err } = useOrderCopy();
  const { result, retry } = useReviewBootstrap(orderId);
  const [success, setSuccess] = useState<ReviewSuccess>();
  if (success) return <ReviewSaved {...success} onDone={onDone} />;
  if (!result) return <LoadingBlocks heights={[84, 180, 220]} />;
  if (!result.ok) {
    return <LoadFailure description={err(result.error)} onRetry={retry} />;
  }
  return <ReviewEditor onDone={onDone} onSaved={setSuccess} start={result.data} />;
}
