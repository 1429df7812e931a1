import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { ValueRow } from '@/ui/content/ValueRow';

import type { CertificationMatrix } from '../../launchLimits';
import { CertificateList } from '../certificates/CertificateList';
import { FormField } from '../common/FormField';
import { IconChoiceGroup } from '../common/IconChoiceGroup';
import { LevelCardSelector } from '../pickers/LevelCardSelector';
import type { CoachApplication } from './CoachApplication';
import { certificateIds } from './coachDraft';

interface QualificationsStepProps {
  application: CoachApplication;
  matrix: CertificationMatrix;
}

export function QualificationsStep({ application, matrix }: QualificationsStepProps) {
  const { t } = useI18n();
  const { draft, queue, certificates } = application;
  const shown = useObservableState(draft.state).draft;
  const { sportType, levelApplied } = shown.qualifications;
  return (
    <>
      <Card>
        <SectionTitle
          icon="ribbon-outline"
          subtitle={t('coachLaunch.certificationScopeDescription')}
          title={t('coachLaunch.certificationScopeTitle')}
          variant="h3"
        />
        <IconChoiceGroup
          label={t('coachLaunch.sport')}
          onChange={(sport) => draft.edit('qualifications', { sportType: sport })}
          options={[
            { value: 'double_board', text: t('coachLaunch.ski'), icon: 'trail-sign-outline' },
            { value: 'single_board', text: t('coachLaunch.snowboard'), icon: 'snow-outline' },
            { value: 'both', text: t('coachLaunch.both'), icon: 'layers-outline' },
          ]}
          value={sportType}
        />
        <FormField label={t('coachLaunch.targetLevel')} role="radiogroup">
          <LevelCardSelector
            matrix={matrix}
            onChange={(level) => draft.edit('qualifications', { levelApplied: level })}
            sportType={sportType}
            value={levelApplied}
          />
        </FormField>
      </Card>
      <Card>
        <SectionTitle
          icon="document-attach-outline"
          subtitle={t('coachLaunch.certificateHint')}
          title={t('coachLaunch.certificates')}
          variant="h3"
        />
        {levelApplied ? (
          <ValueRow
            label={t('coachLaunch.applyingFor')}
            value={t(`coachLaunch.levelName.${levelApplied}`)}
          />
        ) : null}
        <CertificateList actions={certificates} queue={queue} uploadedIds={certificateIds(shown)} />
      </Card>
    </>
  );
}
