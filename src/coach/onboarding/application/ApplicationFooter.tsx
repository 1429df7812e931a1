import { Keyboard } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { ActionBar } from '@/ui/layout/ActionBar';

import type { LaunchBootstrap } from '../../launchBootstrapApi';
import { StepButtons } from '../common/StepButtons';
import { LAST_STEP } from './ApplicationSteps';
import { submitLabel } from './applicationTexts';
import type { CoachApplication } from './CoachApplication';
import { hasAcceptedAll } from './coachDraft';

interface ApplicationFooterProps {
  application: CoachApplication;
  bootstrap: LaunchBootstrap;
}

export function ApplicationFooter({ application, bootstrap }: ApplicationFooterProps) {
  const { t } = useI18n();
  const { steps } = application;
  const { step, busy } = useObservableState(steps.state);
  const { draft } = useObservableState(application.draft.state);
  const isLast = step === LAST_STEP;
  const nextLabel = step === 1 ? 'coachLaunch.identityContinue' : 'coachLaunch.next';
  return (
    <ActionBar>
      <StepButtons
        key={step}
        back={
          step > 1 ? { label: t('common.back'), onPress: () => steps.goTo(step - 1) } : undefined
        }
        busy={busy}
        disabled={isLast && !hasAcceptedAll(draft)}
        label={t(isLast ? submitLabel(bootstrap) : nextLabel)}
        onPress={() => {
          Keyboard.dismiss();
          void (isLast ? steps.submit(bootstrap.gate !== 'wizard') : steps.next());
        }}
      />
    </ActionBar>
  );
}
