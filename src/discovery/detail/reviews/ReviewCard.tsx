import { useState } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { AppText, type AppTextProps } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { Spinner } from '@/ui/states/Spinner';
import { useTheme } from '@/ui/theme';

import type { CoachReviewItem } from '../../coachDetailTypes';
import { reviewDate } from './reviewRules';

interface ReviewCardProps {
  review: CoachReviewItem;
  /** True while a report of this review is being sent. */
  reporting: boolean;
  onReport: () => void;
}

export function ReviewCard({ review, reporting, onReport }: ReviewCardProps) {
  const { locale, t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { coachReply, content, createdAt, overallScore, studentAvatarUrl, studentName } = review;
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        {studentAvatarUrl ? (
          <OptimizedMediaImage style={styles.avatar} uri={studentAvatarUrl} variant="avatar" />
        ) : (
          <IconDisc icon="person" size={AVATAR} />
        )}
        <View style={styles.who}>
          <AppText numberOfLines={1} variant="h3">
            {studentName || t('search.detailAnonymousStudent')}
          </AppText>
          <View style={styles.score}>
            <AppText style={styles.number} variant="caption">
              {overallScore.toFixed(1)}
            </AppText>
            {/* The unit is shown because the coach's average rating is out of 5. */}
            <AppText color="textSecondary" variant="caption">
              / 10
            </AppText>
            <Icon color={colors.warning} name="star" size={12} />
          </View>
        </View>
        <AppText color="textSecondary" variant="caption">
          {reviewDate(createdAt, locale)}
        </AppText>
        {reporting ? (
          <Spinner style={styles.report} />
        ) : (
          <IconButton
            color={colors.textSecondary}
            hitSlop={10}
            icon="ellipsis-horizontal"
            label={t('search.detailReviewReportAction')}
            onPress={onReport}
            size={16}
            style={styles.report}
          />
        )}
      </View>
      {content ? <LongText text={content} variant="small" /> : null}
      {coachReply ? (
        <View style={styles.reply}>
          <AppText style={styles.number} variant="caption">
            {t('search.detailCoachReply')}
          </AppText>
          <LongText color="textSecondary" text={coachReply.content} variant="caption" />
        </View>
      ) : null}
    </View>
  );
}

interface LongTextProps extends Pick<AppTextProps, 'color' | 'variant'> {
  text: string;
}

/** Shows three lines of a text; pressing it shows the rest. */
function LongText({ text, ...look }: LongTextProps) {
  const [isExpanded, setIsExpanded] = useState(false);
  return (
    <AppText
      {...look}
      numberOfLines={isExpanded ? undefined : 3}
      onPress={() => setIsExpanded(!isExpanded)}
    >
      {text}
    </AppText>
  );
}

const AVATAR = 40;

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  card: {
    gap: spacing.space3,
    padding: spacing.space3,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  avatar: { width: AVATAR, height: AVATAR, borderRadius: radius.full },
  who: { flex: 1 },
  score: { flexDirection: 'row', alignItems: 'center', gap: spacing.space1 },
  number: { fontWeight: '700' },
  report: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center' },
  reply: {
    gap: 2,
    padding: spacing.space3,
    borderRadius: radius.md,
    backgroundColor: colors.pageBackground,
  },
}));
