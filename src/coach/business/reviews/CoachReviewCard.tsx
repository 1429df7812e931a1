import { memo } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { formatDateInTz } from '@/orders/orderFormat';
import type { CoachReview } from '@/orders/reviewRecords';
import { resolveWebAssetUrl } from '@/runtime/network/webUrls';
import { AppText } from '@/ui/content/AppText';
import { Avatar } from '@/ui/content/Avatar';
import { Card } from '@/ui/content/Card';
import { Icon } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { StatusPill } from '@/ui/content/StatusPill';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

import { scoreOutOfFive } from '../businessTexts';

interface CoachReviewCardProps {
  review: CoachReview;
  onReply: (review: CoachReview) => void;
}

export const CoachReviewCard = memo(function CoachReviewCard({
  review,
  onReply,
}: CoachReviewCardProps) {
  const { locale, t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { student, createdAt, overallScore, content, reply } = review;
  return (
    <Card aria-label={student.name} role="article">
      <View style={styles.line}>
        {student.avatarUrl ? (
          <Avatar uri={resolveWebAssetUrl(student.avatarUrl)} />
        ) : (
          <IconDisc icon="person" size={44} tone="neutral" />
        )}
        <View style={styles.grow}>
          <AppText role="heading" variant="h3">
            {student.name}
          </AppText>
          <AppText color="textSecondary" variant="caption">
            {formatDateInTz(createdAt, locale)}
          </AppText>
        </View>
        <StatusPill icon="star" label={scoreOutOfFive(overallScore)} tone="warning" />
      </View>
      <View style={styles.quote}>
        <Icon color={colors.textSecondary} name="chatbox-outline" size={16} style={styles.mark} />
        <AppText
          color={content ? 'textPrimary' : 'textSecondary'}
          style={styles.grow}
          variant="small"
        >
          {content || t('orders.coachReviews.noText')}
        </AppText>
      </View>
      {reply ? (
        <View style={styles.reply}>
          <View style={styles.line}>
            <Icon color={colors.textLink} name="return-down-forward-outline" size={16} />
            <AppText color="primary" style={styles.strong} variant="caption">
              {t('orders.coachReviews.yourReply')}
            </AppText>
          </View>
          <AppText variant="small">{reply.content}</AppText>
        </View>
      ) : null}
      <AppPressable onPress={() => onReply(review)} style={[styles.line, styles.action]}>
        <Icon
          color={colors.textLink}
          name={reply ? 'create-outline' : 'chatbubble-ellipses-outline'}
          size={18}
        />
        <AppText color="primary" style={[styles.grow, styles.strong]} variant="small">
          {t(reply ? 'orders.coachReviews.editReply' : 'orders.coachReviews.reply')}
        </AppText>
        <Icon color={colors.textSecondary} name="chevron-forward" size={18} />
      </AppPressable>
    </Card>
  );
});

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  grow: { flex: 1 },
  strong: { fontWeight: '700' },
  quote: { flexDirection: 'row', gap: spacing.space2 },
  mark: { marginTop: 2 },
  reply: {
    gap: spacing.space1,
    padding: spacing.space3,
    borderLeftWidth: 3,
    borderColor: colors.primary,
    borderRadius: radius.sm,
    backgroundColor: colors.pageBackground,
  },
  action: { marginBottom: -spacing.space3, borderTopWidth: 1, borderColor: colors.border },
}));
