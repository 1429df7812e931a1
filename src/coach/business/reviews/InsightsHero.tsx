import { View } from 'react-native';

import { NO_VALUE } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { HeroPanel } from '@/ui/content/HeroPanel';
import { HeroFigures, HeroText } from '@/ui/content/HeroText';
import { Icon } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { toneColors, useTheme, veilColors } from '@/ui/theme';

import { scoreOutOfFive } from '../businessTexts';
import type { ReviewInsights } from '../records/insightsRecord';
import { trendText } from './insightTexts';

export function InsightsHero({ insights }: { insights: ReviewInsights }) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { averageScore, trend, reviewCount, pendingReplyCount } = insights;
  const change = trend ? trendText(trend.delta) : NO_VALUE;
  const isFalling = change.startsWith('-');
  return (
    <HeroPanel>
      <View style={styles.line}>
        <Icon color={colors.accent} name="star" size={32} />
        <View style={styles.average}>
          <HeroText quiet variant="caption">
            {t('coachInsights.rating')}
          </HeroText>
          <HeroText style={styles.score} variant="h1">
            {averageScore === null ? NO_VALUE : scoreOutOfFive(averageScore)}
            <HeroText quiet variant="small">
              {' / 5.0'}
            </HeroText>
          </HeroText>
        </View>
        <View style={styles.trend}>
          <Icon
            color={toneColors[isFalling ? 'danger' : 'success'].border}
            name={isFalling ? 'trending-down' : 'trending-up'}
            size={16}
          />
          <HeroText variant="small">{change}</HeroText>
        </View>
      </View>
      <HeroFigures
        figures={[
          { label: t('coachInsights.reviews'), value: `${reviewCount}` },
          { label: t('coachInsights.pending'), value: `${pendingReplyCount}` },
        ]}
      />
    </HeroPanel>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  average: { flex: 1 },
  score: { fontSize: 32, lineHeight: 40 },
  trend: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space1,
    paddingHorizontal: spacing.space2,
    paddingVertical: spacing.space1,
    borderRadius: radius.full,
    backgroundColor: veilColors.onDark,
  },
}));
