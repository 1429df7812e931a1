/*
 * Shows the biography, shortened to four lines when it is long, and below it a row of tags for
 * experience and teaching styles. Whether the text is expanded is decided by the parent, which
 * also handles the toggle.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

import type { MobileCoachDetail } from '../coachDetailTypes';
import { teachingStyleText } from '../common/coachTexts';
import { PageSection } from './sections/PageSection';
import { TextToggle } from './TextToggle';

/**
 * Counted in characters, not lines: a biography of exactly 120 is shown whole, and one of 121 gets
 * the limit and the toggle.
 */
const LONG_BIO = 120;
/**
 * The experience tag counts too, so a coach with known experience shows at most five styles.
 */
const MAX_TAGS = 6;

interface TeachingSectionProps {
  coach: MobileCoachDetail;
  expanded: boolean;
  onToggle: () => void;
}

/** The coach's teaching styles and biography. */
export function TeachingSection({ coach, expanded, onToggle }: TeachingSectionProps) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const { bio = '', teachingExperienceYears: years, teachingStyles } = coach;
  // map returns a new array, so adding a tag to it later leaves the coach's record unchanged.
  const tags = teachingStyles.map((code) => teachingStyleText(t, code));
  // Every text that is cut off can be expanded.
  const isLong = bio.length > LONG_BIO;
  // Put first, so that the limit on tags cannot cut it off. Zero or unknown years add no tag.
  if (years) tags.unshift(textForCount(t, locale, 'search.detailExperienceYears', { years }));
  return (
    <PageSection subtitle={t('search.detailAboutBody')} title={t('search.detailAboutTitle')}>
      <View>
        <AppText numberOfLines={isLong && !expanded ? 4 : undefined}>
          {bio || t('search.detailBioEmpty')}
        </AppText>
        {isLong ? (
          <TextToggle
            expanded={expanded}
            label={t(expanded ? 'search.detailCollapse' : 'search.detailExpand')}
            onPress={onToggle}
          />
        ) : null}
      </View>
      <View style={styles.tags}>
        {tags.slice(0, MAX_TAGS).map((tag) => (
          <AppText key={tag} style={styles.tag} variant="caption">
            {tag}
          </AppText>
        ))}
      </View>
    </PageSection>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
  tag: {
    paddingHorizontal: spacing.space3,
    paddingVertical: spacing.space1,
    borderRadius: radius.full,
    backgroundColor: colors.pageBackground,
    overflow: 'hidden',
  },
}));
