import { useState } from 'react';

import { AppScreen } from '@/ui/layout/AppScreen';
import { ErrorState } from '@/ui/states/ErrorState';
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
    return (
      <AppScreen>
        <ErrorState description={err(result.error)} onRetry={retry} />
      </AppScreen>
    );
  }
  return <ReviewEditor onDone={onDone} onSaved={setSuccess} start={result.data} />;
}
