/*
 * Renders the top of the profile studio: the save status, the preview button, the completeness bar
 * and the tabs. The status and the bar are worked out on each render from the editor's state, so
 * they follow edits before anything is saved. Choosing a tab goes straight to the editor, whose
 * state then marks the selected tab here.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { HeroText } from '@/ui/content/HeroText';
import { Icon } from '@/ui/content/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { SegmentedTabs } from '@/ui/controls/SegmentedTabs';
import { createStyles } from '@/ui/createStyles';
import { journeyColors, useTheme, veilColors } from '@/ui/theme';

import type { CoachProfileRecord } from '../../coachProfileApi';
import { Progress } from '../common/Progress';
import { isUnsaved } from './CoachProfileEditor';
import { profileCompleteness } from './profileForm';
import type { ProfileStudio } from './ProfileStudio';
import { useIsCramped } from './useIsCramped';

interface ProfileStudioHeaderProps {
  studio: ProfileStudio;
  record: CoachProfileRecord;
}

/**
 * `openTab` is handed to the tabs as a bare function, so it must work without being called on the
 * editor. The tabs are disabled during a save, which keeps the user from switching tabs until it
 * ends.
 */
export function ProfileStudioHeader({ studio, record }: ProfileStudioHeaderProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const edits = useObservableState(studio.editor.state);
  // A cramped layout hides the summary with `display: 'none'` and leaves it mounted. The tabs sit
  // outside the summary, so they stay reachable.
  const isCramped = useIsCramped();
  // Selects the icon and the caption together, so the two cannot disagree. They sit in a polite
  // live region, so a screen reader can announce the change without interrupting.
  const unsaved = isUnsaved(edits);
  // Takes the edited form and link along with the loaded record, so unsaved input counts as well.
  // `hint` is a translation key, not finished text, and must go through `t`.
  const { percent, hint } = profileCompleteness(record, edits.form, edits.link);
  return (
    <View style={styles.header}>
      <View style={[styles.summary, isCramped && styles.hidden]}>
        <View style={styles.line}>
          <View style={styles.titles}>
            <HeroText role="heading" variant="h2">
              {t('coachLaunch.profilePageTitle')}
            </HeroText>
            <View aria-live="polite" style={styles.line}>
              {unsaved ? (
                <Icon color={journeyColors.unsaved} name="ellipse" size={10} />
              ) : (
                <Icon color={journeyColors.saved} name="checkmark-circle" size={14} />
              )}
              <HeroText variant="caption">
                {t(unsaved ? 'coachLaunch.unsaved' : 'coachLaunch.allSaved')}
              </HeroText>
            </View>
          </View>
          <IconButton
            color={colors.textOnPrimary}
            icon="eye-outline"
            label={t('coachLaunch.previewAsStudent')}
            onPress={() => void studio.showPreview()}
            style={styles.preview}
          />
        </View>
        <View style={styles.completeness}>
          <Progress label={t('coachLaunch.profileCompleteness')} light value={percent} />
          <HeroText quiet variant="caption">
            {t(hint)}
          </HeroText>
        </View>
      </View>
      <SegmentedTabs
        disabled={edits.saving}
        onSelect={studio.editor.openTab}
        selected={edits.tab}
        stacked
        tabs={[
          { value: 'identity', icon: 'person-outline', label: t('coachLaunch.profileTabIdentity') },
          { value: 'teaching', icon: 'school-outline', label: t('coachLaunch.profileTabTeaching') },
          { value: 'media', icon: 'images-outline', label: t('coachLaunch.profileTabMedia') },
        ]}
      />
    </View>
  );
}

/**
 * `hidden` has to come after `summary` in the style array, because later entries win. `line` is
 * shared by the title row and the status row inside it, so a change to it affects both.
 */
const useStyles = createStyles(({ colors, spacing }) => ({
  header: {
    gap: spacing.space2,
    paddingHorizontal: spacing.space4,
    paddingVertical: spacing.space3,
    backgroundColor: colors.primaryDark,
  },
  summary: { gap: spacing.space2 },
  hidden: { display: 'none' },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.space1 },
  titles: { flex: 1 },
  preview: { backgroundColor: veilColors.onDark },
  completeness: { gap: spacing.space1 },
}));
