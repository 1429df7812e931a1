import { View } from 'react-native';

import { useCurrency } from '@/i18n/CurrencyProvider';
import { useI18n } from '@/i18n/I18nProvider';
import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

import type { RecentlyViewedCoach } from '../recent/recentlyViewed';

interface RecentCoachProps {
  coach: RecentlyViewedCoach;
  saved: boolean;
}

export function RecentCoach({ coach, saved }: RecentCoachProps) {
  const { t } = useI18n();
  const { formatJpy } = useCurrency();
  const { colors } = useTheme();
  const styles = useStyles();
  const { name, avatarUrl, rating, privatePriceJpy } = coach;
  return (
    <View style={styles.coach}>
      {avatarUrl ? (
        <OptimizedMediaImage
          accessibilityLabel=""
          style={styles.avatar}
          uri={avatarUrl}
          variant="avatar"
        />
      ) : (
        <View style={[styles.avatar, styles.noAvatar]}>
          <Icon color={colors.textOnPrimary} name="person" size={18} />
        </View>
      )}
      <View style={styles.texts}>
        <View style={styles.line}>
          <AppText numberOfLines={1} style={styles.name} variant="small">
            {name}
          </AppText>
          {saved ? <Icon color={colors.danger} name="heart" size={14} /> : null}
        </View>
        <View style={styles.line}>
          {rating ? <Icon color={colors.warning} name="star" size={12} /> : null}
          <AppText color="textSecondary" numberOfLines={1} style={styles.caption} variant="caption">
            {[
              rating ? rating.toFixed(1) : t('search.newCoach'),
              privatePriceJpy && formatJpy(privatePriceJpy) + t('search.pricePerHour'),
            ]
              .filter(Boolean)
              .join(' · ')}
          </AppText>
        </View>
      </View>
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  // Wide enough for the price in any currency.
  coach: { maxWidth: 240, flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  avatar: { width: 34, height: 34, borderRadius: radius.full },
  noAvatar: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.actionPrimary,
  },
  texts: { flexShrink: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.space1 },
  name: { flexShrink: 1, fontWeight: '600' },
  caption: { flexShrink: 1 },
}));
