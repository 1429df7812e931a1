import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useState } from 'react';

import { usePageLoad } from '@/navigation/usePageLoad';
import { useObservableState } from '@/runtime/ObservableState';
import { LoadFailure } from '@/ui/states/LoadFailure';
import { LoadingBlocks } from '@/ui/states/LoadingBlocks';

import { useUiServices } from '../useUiServices';
import type { AgreementLinks } from './AgreementsStep';
import { ApplicationForm } from './ApplicationForm';
import { currentApplication } from './CoachApplication';

interface CoachOnboardingFeatureScreenProps extends AgreementLinks {
  /** Called once after the application is submitted. */
  onDone: () => void;
}

const BLOCKS = [92, 260];

export function CoachOnboardingFeatureScreen({
  onDone,
  ...links
}: CoachOnboardingFeatureScreenProps) {
  const ui = useUiServices();
  const [application] = useState(() => currentApplication(ui));
  const { data, loading } = useObservableState(application.record);
  const { done } = useObservableState(application.steps.state);

  useEffect(() => application.open(), [application]);
  useFocusEffect(useCallback(() => application.enter(), [application]));
  usePageLoad('coach-application', application.load);
  const leave = useEffectEvent(() => onDone());
  useEffect(() => {
    if (done) leave();
  }, [done]);

  if (data) {
    return <ApplicationForm application={application} bootstrap={data.bootstrap} links={links} />;
  }
  if (loading) return <LoadingBlocks heights={BLOCKS} />;
  return <LoadFailure onRetry={() => void application.retry()} />;
}
