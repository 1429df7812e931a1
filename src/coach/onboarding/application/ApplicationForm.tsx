import { useEffect, useRef } from 'react';
import { type ScrollView, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useRepeatedLoad } from '@/navigation/useRepeatedLoad';
import { useReducedMotion } from '@/platform/reducedMotion';
import { useObservableState } from '@/runtime/ObservableState';
import { createStyles } from '@/ui/createStyles';
import { FormScreen } from '@/ui/layout/FormScreen';
import { Step } from '@/ui/layout/Step';
import { Notice } from '@/ui/states/Notice';

import { type LaunchBootstrap, REVIEW_CHECK_MS } from '../../launchBootstrapApi';
import { FormBody } from '../common/FormBody';
import { type AgreementLinks, AgreementsStep } from './AgreementsStep';
import { ApplicationFooter } from './ApplicationFooter';
import { stageNotice } from './applicationTexts';
import type { CoachApplication } from './CoachApplication';
import { IdentityStep } from './IdentityStep';
import { QualificationsStep } from './QualificationsStep';
import { StepHeader } from './StepHeader';

/** The space that stays visible above a field after scrolling to it. */
const ROOM_ABOVE_FIELD = 130;

interface ApplicationFormProps {
  application: CoachApplication;
  bootstrap: LaunchBootstrap;
  links: AgreementLinks;
}

export function ApplicationForm({ application, bootstrap, links }: ApplicationFormProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const reducedMotion = useReducedMotion();
  const { step } = useObservableState(application.steps.state);
  const scroller = useRef<ScrollView>(null);
  const content = useRef<View>(null);
  useEffect(() => {
    scroller.current?.scrollTo({ y: 0, animated: false });
  }, [step]);

  const scrollToField = (field: View) => {
    if (!content.current) return;
    field.measureLayout(content.current, (_left, top) => {
      const y = Math.max(0, top - ROOM_ABOVE_FIELD);
      scroller.current?.scrollTo({ y, animated: !reducedMotion });
    });
  };

  const { gate, approvalReason, certificationReviewPending } = bootstrap;
  const isUnderReview = gate === 'pending' || certificationReviewPending;
  useRepeatedLoad(isUnderReview, application.load, REVIEW_CHECK_MS);

  const notice = stageNotice(bootstrap);
  const noteTitle = gate === 'rejected' ? 'gateTitle.rejected' : 'reviewNote';
  return (
    <FormScreen padded={false} scroll={false}>
      <FormBody ref={scroller}>
        <View ref={content} collapsable={false}>
          <Step name={step} style={styles.step}>
            <StepHeader step={step} />
            {approvalReason ? (
              <Notice
                respondsToUser
                text={approvalReason}
                title={t(`coachLaunch.${noteTitle}`)}
                tone="warning"
              />
            ) : null}
            {notice ? <Notice text={t(notice)} /> : null}
            {step === 1 ? (
              <IdentityStep application={application} scrollToField={scrollToField} />
            ) : null}
            {step === 2 ? (
              <QualificationsStep
                application={application}
                matrix={bootstrap.limits.certificationMatrix}
              />
            ) : null}
            {step === 3 ? <AgreementsStep draft={application.draft} links={links} /> : null}
          </Step>
        </View>
      </FormBody>
      <ApplicationFooter application={application} bootstrap={bootstrap} />
    </FormScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({ step: { gap: spacing.space3 } }));
