/*
 * Renders the open tab of the profile studio with the step buttons below it. The open tab, the
 * form and the saving flag come from the editor's observable state, so a change there redraws the
 * body. Back opens the preceding tab. The main button advances on the first two tabs and saves on
 * the media tab.
 */
import { useEffect, useRef } from 'react';
import { Keyboard, type ScrollView } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';

import type { CoachProfileRecord } from '../../coachProfileApi';
import type { LaunchLimits } from '../../launchLimits';
import { FormBody } from '../common/FormBody';
import { StepButtons } from '../common/StepButtons';
import { ProfileMediaTab } from '../media/ProfileMediaTab';
import { isUnsaved } from './CoachProfileEditor';
import { ProfileIdentityTab } from './ProfileIdentityTab';
import type { ProfileStudio } from './ProfileStudio';
import { ProfileTeachingTab } from './ProfileTeachingTab';

/**
 * Maps the open tab to the one that Back opens: teaching leads to identity, while identity has
 * none, so `back` is undefined there.
 */
const TAB_BEFORE = { identity: undefined, teaching: 'identity', media: 'teaching' } as const;

interface ProfileStudioBodyProps {
  studio: ProfileStudio;
  record: CoachProfileRecord;
  limits: LaunchLimits;
}

export function ProfileStudioBody({ studio, record, limits }: ProfileStudioBodyProps) {
  const { t } = useI18n();
  const { editor } = studio;
  const edits = useObservableState(editor.state);
  const { tab, form, saving } = edits;
  const scroller = useRef<ScrollView>(null);
  // The same scroller stays in place for all tabs, so without this a new tab would start at the
  // old scroll offset with the keyboard still open.
  useEffect(() => {
    Keyboard.dismiss();
    scroller.current?.scrollTo({ y: 0, animated: false });
  }, [tab]);

  const before = TAB_BEFORE[tab];
  // The button can be disabled on this step alone, because saving needs something unsaved; the
  // earlier steps stay pressable without edits.
  const isLast = tab === 'media';
  return (
    <FormBody ref={scroller}>
      {tab === 'identity' ? (
        <ProfileIdentityTab avatarUrl={record.avatarUrl} studio={studio} />
      ) : null}
      {tab === 'teaching' ? (
        <ProfileTeachingTab edit={editor.edit} form={form} limits={limits} />
      ) : null}
      {isLast ? <ProfileMediaTab media={record.media} studio={studio} /> : null}
      <StepButtons
        back={
          before && { label: t('coachLaunch.previousStep'), onPress: () => editor.openTab(before) }
        }
        busy={saving}
        disabled={isLast && !isUnsaved(edits)}
        label={t(isLast ? 'coachLaunch.saveProfile' : 'coachLaunch.nextStep')}
        onPress={() => void (isLast ? editor.save() : editor.advance())}
      />
    </FormBody>
  );
}
