import { View } from 'react-native';

import { useI18n, type Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { textForCount } from '@/i18n/textForCount';
import { AppText } from '@/ui/content/AppText';
import { DetailPill } from '@/ui/content/DetailPill';
import { Icon, type IconName } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

import type { CoachSearchItem } from '../coachTypes';
import {
  certificationText,
  levelText,
  sportText,
  teachingLanguageTexts,
  teachingStyleText,
} from '../common/coachTexts';

interface Fact {
  icon: IconName;
  text: string;
}

function tagsOf(coach: CoachSearchItem, t: Translate, locale: Locale): Fact[] {
  const { coachLevel, teachingStyles = [], availableDaysInTrip: days } = coach;
  const tags: Fact[] = teachingStyles
    .slice(0, 2)
    .map((style) => ({ icon: 'school-outline', text: teachingStyleText(t, style) }));
  if (coachLevel) tags.unshift({ icon: 'medal-outline', text: levelText(t, coachLevel) });
  if (days !== undefined) {
    const text = textForCount(t, locale, 'search.matchDaysCompact', { days });
    tags.push({ icon: 'calendar-outline', text });
  }
  return tags;
}

/** What the coach teaches, where, and in which languages. */
export function CoachCardFacts({ coach }: { coach: CoachSearchItem }) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const { sportType, topCertification: certification, supportedResorts = [] } = coach;
  const resorts = supportedResorts.map(({ name }) => name).filter(Boolean);
  const languages = teachingLanguageTexts(t, coach.teachingLanguages);
  const tags = tagsOf(coach, t, locale);
  const credential = certification ? certificationText(certification) : t('search.verifiedCoach');
  return (
    <>
      <View style={styles.pills}>
        <DetailPill icon="snow-outline" label={sportText(t, sportType)} tone="strong" />
        <DetailPill
          icon={certification ? 'ribbon-outline' : 'shield-checkmark-outline'}
          label={credential}
          tone="strong"
        />
      </View>
      <View style={styles.lines}>
        <FactLine
          icon="location-outline"
          text={resorts.slice(0, 2).join(' · ') || t('search.resortFlexible')}
        />
        {/* The list of saved coaches does not include their languages. */}
        {coach.teachingLanguages ? (
          <FactLine
            icon="language-outline"
            text={languages.slice(0, 3).join(' · ') || t('search.languageFlexible')}
          />
        ) : null}
      </View>
      {tags.length > 0 ? (
        <View style={styles.tags}>
          {tags.map(({ icon, text }) => (
            <DetailPill key={text} icon={icon} label={text} style={styles.tag} />
          ))}
        </View>
      ) : null}
    </>
  );
}

function FactLine({ icon, text }: Fact) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.line}>
      <Icon color={colors.textSecondary} name={icon} size={16} />
      <AppText numberOfLines={1} style={styles.lineText} variant="small">
        {text}
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
  // Plain texts in line with those above, so that only what decides has a background.
  tags: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.space3 },
  tag: { maxWidth: '48%', paddingHorizontal: 0, backgroundColor: 'transparent' },
  lines: { gap: spacing.space1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  lineText: { flex: 1 },
}));
