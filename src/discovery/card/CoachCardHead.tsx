import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { tintColors, useTheme } from '@/ui/theme';

import type { CoachSearchItem } from '../coachTypes';

/** The coach's name and rating. Leaves space at the end for the save button. */
export function CoachCardHead({ coach }: { coach: CoachSearchItem }) {
  const { locale, t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { avatarUrl, publicName, avgRating, ratingCount } = coach;
  const reviews = textForCount(t, locale, 'search.reviews', { count: ratingCount });
  return (
    <View style={styles.head}>
      <OptimizedMediaImage
        accessibilityLabel=""
        style={styles.avatar}
        uri={avatarUrl}
        variant="avatar"
      />
      <View style={styles.texts}>
        <AppText numberOfLines={2} variant="h2">
          {publicName || t('search.unnamedCoach')}
        </AppText>
        <View style={styles.rating}>
          <View style={styles.score}>
            <Icon color={colors.warning} name="star" size={14} />
            <AppText style={styles.scoreText} variant="small">
              {avgRating ? avgRating.toFixed(1) : t('search.newCoach')}
            </AppText>
          </View>
          <AppText color="textSecondary" numberOfLines={1} style={styles.count} variant="small">
            {`${ratingCount} ${reviews}`}
          </AppText>
        </View>
      </View>
    </View>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3, paddingRight: 44 },
  avatar: { width: 56, height: 56, borderRadius: radius.lg },
  texts: { flex: 1, gap: spacing.space1 },
  rating: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing.space2,
  },
  score: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space1,
    paddingHorizontal: spacing.space2,
    borderRadius: radius.full,
    backgroundColor: tintColors.praise,
  },
  scoreText: { fontWeight: '700' },
  count: { flexShrink: 1 },
}));
