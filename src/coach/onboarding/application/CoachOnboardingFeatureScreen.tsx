import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useState } from 'react';

import { useNetworkForegroundRefresh } from '@/navigation/useNetworkForegroundRefresh';
import { useHeldState } from '@/runtime/heldState';
import { LoadFailure } from '@/ui/states/LoadFailure';
import { LoadingBlocks } from '@/ui/states/LoadingBlocks';

import { useVoice } from '../useVoice';
import type { AgreementLinks } from './AgreementsStep';
import { ApplicationForm } from './ApplicationForm';
import { coachApplication } from './coachApplication';

interface CoachOnboardingFeatureScreenProps extends AgreementLinks {
  /** Called once, after the application was submitted. */
  onDone: () => void;
}

const BLOCKS = [92, 260];

export function CoachOnboardingFeatureScreen({
  onDone,
  ...links
}: CoachOnboardingFeatureScreenProps) {
  const voice = useVoice();
  const [application] = useState(() => coachApplication(voice));
  const { queue } = application;
  const { phase, bootstrap } = useHeldState(application.state);
  const { done } = useHeldState(application.steps.state);

  useEffect(() => application.open(), [application]);
  useFocusEffect(useCallback(() => queue.interrupt, [queue]));
  useNetworkForegroundRefresh('coach-onboarding-certificates', queue.resumeWaiting);
  const leave = useEffectEvent(() => onDone());
  useEffect(() => {
    if (done) leave();
  }, [done]);

  if (phase === 'loading') return <LoadingBlocks heights={BLOCKS} />;
  if (phase === 'failed' || !bootstrap) {
    return <LoadFailure onRetry={() => void application.load()} />;
  }
  return <ApplicationForm application={application} bootstrap={bootstrap} links={links} />;
}
