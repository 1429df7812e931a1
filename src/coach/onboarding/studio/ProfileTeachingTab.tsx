/*
 * Renders the teaching step of the profile form: experience, languages, styles, resorts and the
 * cancellation policy. It holds no form state of its own. Values come in through `form`, and each
 * control reports a change through `edit`, after which the new form comes back as a prop. The
 * resorts and cancellation policies on offer come from `limits`, not from the form.
 */
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';

import type { LaunchLimits } from '../../launchLimits';
import { FormField } from '../common/FormField';
import { ResortPicker } from '../pickers/ResortPicker';
import { TeachingLanguagePicker } from '../pickers/TeachingLanguagePicker';
import { CancellationPolicyCard } from './CancellationPolicyCard';
import { ExperienceField } from './ExperienceField';
import { type CoachProfileForm, withStyleToggled } from './profileForm';
import { TeachingLanguageSelector } from './TeachingLanguageSelector';
import { TeachingStyleGrid } from './TeachingStyleGrid';

/**
 * The form holds what the coach has chosen, and the limits hold what can be chosen.
 */
interface ProfileTeachingTabProps {
  form: CoachProfileForm;
  limits: LaunchLimits;
  /**
   * Takes just the changed fields, so the receiver must merge them into the current form;
   * replacing the form would lose the other fields.
   */
  edit: (changes: Partial<CoachProfileForm>) => void;
}

/**
 * The field for another language shows only while `other` is among the languages. Deselecting
 * `other` changes the language list alone, so a name picked earlier is still in the form if
 * `other` is selected again. Style presses go through `withStyleToggled`, which keeps the last
 * selected style: toggling `carving` in `['carving']` gives `['carving']`.
 */
export function ProfileTeachingTab({ form, limits, edit }: ProfileTeachingTabProps) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <>
      <Card style={styles.teaching}>
        <SectionTitle
          icon="school-outline"
          title={t('coachLaunch.profileSectionTeaching')}
          variant="h3"
        />
        <ExperienceField
          onChange={(teachingExperienceYears) => edit({ teachingExperienceYears })}
          years={form.teachingExperienceYears}
        />
        <TeachingLanguageSelector
          onChange={(teachingLanguages) => edit({ teachingLanguages })}
          value={form.teachingLanguages}
        />
        {form.teachingLanguages.includes('other') ? (
          <FormField label={t('coachLaunch.otherLanguage')}>
            <TeachingLanguagePicker
              onChange={(teachingLanguageOtherName) => edit({ teachingLanguageOtherName })}
              value={form.teachingLanguageOtherName}
            />
          </FormField>
        ) : null}
        <FormField
          guidance={t('coachLaunch.styleGuidance')}
          label={t('coachLaunch.styleTitle')}
          role="group"
          trailing={
            <AppText color="textSecondary" variant="caption">
              {fill(t('coachLaunch.selectedCount'), { count: form.teachingStyles.length })}
            </AppText>
          }
        >
          <TeachingStyleGrid
            chosen={form.teachingStyles}
            onToggle={(key) => edit({ teachingStyles: withStyleToggled(form.teachingStyles, key) })}
          />
        </FormField>
      </Card>
      <Card>
        <SectionTitle
          icon="location-outline"
          title={t('coachLaunch.profileSectionLocation')}
          variant="h3"
        />
        <ResortPicker
          onChange={(resortIds) => edit({ resortIds })}
          resorts={limits.resorts}
          selectedIds={form.resortIds}
        />
        <Notice text={t('coachLaunch.resortProfileGuidance')} />
      </Card>
      <CancellationPolicyCard
        days={limits.cancellationPolicies}
        onChange={(cancellationPolicy) => edit({ cancellationPolicy })}
        value={form.cancellationPolicy}
      />
    </>
  );
}

/**
 * Defined below the component, which works because the hook is first called on render, after the
 * whole module has run.
 */
const useStyles = createStyles(({ spacing }) => ({ teaching: { gap: spacing.space4 } }));
