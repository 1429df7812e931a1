import { View } from 'react-native';

import { dotted } from '@/domain/plainText';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { Card } from '@/ui/content/Card';
import { DetailPill } from '@/ui/content/DetailPill';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { ValueRow } from '@/ui/content/ValueRow';
import { createStyles } from '@/ui/createStyles';
import { ProgressBar } from '@/ui/states/ProgressBar';

import { scoreOutOfFive } from '../businessTexts';
import type { RatedDimension, ReviewInsights } from '../records/insightsRecord';
import { dimensionLabel, trendText } from './insightTexts';

const SHOWN_DIMENSIONS = 4;

function DimensionBar({ item: { key, average, sampleCount } }: { item: RatedDimension }) {
  const { t } = useI18n();
  const styles = useStyles();
  const label = dimensionLabel(key, t);
  const value =
    average === null
      ? t('coachInsights.insufficient')
      : dotted(scoreOutOfFive(average), `n=${sampleCount}`);
  return (
    <View style={styles.dimension}>
      <ValueRow label={label} value={value} />
      <ProgressBar label={label} percent={(average ?? 0) * 10} />
    </View>
  );
}

/** The trend, the ratings by aspect, and the most frequent keywords. */
export function InsightsPanel({
  insights: { trend, dimensions, tags },
}: {
  insights: ReviewInsights;
}) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <Card>
      <SectionTitle
        icon="analytics-outline"
        subtitle={
          trend
            ? fill(t('coachInsights.trend'), { delta: trendText(trend.delta) })
            : t('coachInsights.trendInsufficient')
        }
        title={t('coachInsights.rating')}
        variant="h3"
      />
      {dimensions.slice(0, SHOWN_DIMENSIONS).map((item) => (
        <DimensionBar key={item.key} item={item} />
      ))}
      {tags.length > 0 ? (
        <View style={styles.tags}>
          {tags.map(({ tag, count }) => (
            <DetailPill key={tag} icon="pricetag-outline" label={dotted(tag, `${count}`)} />
          ))}
        </View>
      ) : null}
    </Card>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  dimension: { gap: spacing.space1 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
}));
