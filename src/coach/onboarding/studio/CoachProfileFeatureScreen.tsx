import { useEffect, useState } from 'react';

import { useHeldState } from '@/runtime/heldState';
import { FormScreen } from '@/ui/layout/FormScreen';
import { LoadFailure } from '@/ui/states/LoadFailure';
import { LoadingBlocks } from '@/ui/states/LoadingBlocks';

import { useVoice } from '../useVoice';
import { profileStudio } from './profileStudio';
import { ProfileStudioBody } from './ProfileStudioBody';
import { ProfileStudioHeader } from './ProfileStudioHeader';
import { StudentPreviewSheet } from './StudentPreviewSheet';
import { useLeaveStudio } from './useLeaveStudio';

const BLOCKS = [180, 260];

export function CoachProfileFeatureScreen() {
  const voice = useVoice();
  const [studio] = useState(() => profileStudio(voice));
  const { loading, failed, record, limits } = useHeldState(studio.stored.state);
  useEffect(() => void studio.load(), [studio]);
  useLeaveStudio(studio.editor);

  if (loading) return <LoadingBlocks heights={BLOCKS} />;
  if (failed || !record) return <LoadFailure onRetry={() => void studio.load()} />;
  return (
    <FormScreen padded={false} scroll={false}>
      <ProfileStudioHeader record={record} studio={studio} />
      <ProfileStudioBody limits={limits} record={record} studio={studio} />
      <StudentPreviewSheet
        cancellationDays={limits.cancellationPolicies}
        preview={studio.preview}
      />
    </FormScreen>
  );
}
