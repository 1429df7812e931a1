import { useEffect, useState } from 'react';

import { usePageLoad } from '@/navigation/usePageLoad';
import { useObservableState } from '@/runtime/ObservableState';
import { FormScreen } from '@/ui/layout/FormScreen';
import { LoadFailure } from '@/ui/states/LoadFailure';
import { LoadingBlocks } from '@/ui/states/LoadingBlocks';

import { useUiServices } from '../useUiServices';
import { ProfileStudio } from './ProfileStudio';
import { ProfileStudioBody } from './ProfileStudioBody';
import { ProfileStudioHeader } from './ProfileStudioHeader';
import { StudentPreviewSheet } from './StudentPreviewSheet';
import { useLeaveStudio } from './useLeaveStudio';

const BLOCKS = [180, 260];

export function CoachProfileFeatureScreen() {
  const ui = useUiServices();
  const [studio] = useState(() => new ProfileStudio(ui));
  const { data, loading } = useObservableState(studio.stored.state);
  usePageLoad('coach-profile', studio.load, 'coach');
  useLeaveStudio(studio);
  useEffect(() => studio.close, [studio]);

  if (!data && loading) return <LoadingBlocks heights={BLOCKS} />;
  if (!data) return <LoadFailure onRetry={() => void studio.stored.retry()} />;
  const { record, limits } = data;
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
