import { Image, useWindowDimensions, View } from 'react-native';

import { useCurrency } from '@/i18n/CurrencyProvider';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { AppText } from '@/ui/content/AppText';
import { DetailPill } from '@/ui/content/DetailPill';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { cardSurface, surfaceColors, tintColors, useTheme } from '@/ui/theme';

import { destinationName } from '../common/destinationNames';
import type { Destination, DestinationStats } from './destinations';

/** Wide enough for the longest price; scales with the phone's font size. */
const WIDTH = 208;
const SCENE_HEIGHT = 84;

interface DestinationCardProps {
  destination: Destination;
  /** Undefined while the destination's coaches are being searched. */
  stats: DestinationStats | undefined;
  /** True for the destination with the most coaches. */
  first: boolean;
  onPress: () => void;
}

function useStatsTexts(stats: DestinationStats | undefined) {
  const { locale, t } = useI18n();
  const { formatJpy } = useCurrency();
  if (!stats) {
    return {
      coaches: t('navigation.search.destinationUpdating'),
      price: t('navigation.search.destinationPriceUpdating'),
    };
  }
  const { count, startingPriceJpy } = stats;
  return {
    coaches:
      count === undefined
        ? t('navigation.search.destinationCoachFallback')
        : textForCount(t, locale, 'navigation.search.destinationCoachCount', {
            count,
          }),
    price: startingPriceJpy
      ? fill(t('navigation.search.destinationStartingPrice'), {
          price: formatJpy(startingPriceJpy),
        })
      : t('search.priceUnavailable'),
  };
}

export function DestinationCard({ destination, stats, first, onPress }: DestinationCardProps) {
  const { locale, t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { fontScale } = useWindowDimensions();
  const { coaches, price } = useStatsTexts(stats);
  const { name, regionKey, reasonKey, tagKey, scene } = destination;
  return (
    <AppPressable onPress={onPress} style={[styles.card, { width: WIDTH * fontScale }]}>
      <View style={styles.top}>
        <Image aria-hidden resizeMode="cover" source={scene} style={styles.scene} />
        {first ? (
          <View style={[styles.tag, styles.hot]}>
            <Icon color={tintColors.onPraise} name="flame-outline" size={12} />
            <AppText numberOfLines={1} style={styles.hotText} variant="caption">
              {t('navigation.search.destinationHotPick')}
            </AppText>
          </View>
        ) : (
          <View style={styles.tag}>
            <AppText color="primary" numberOfLines={1} variant="caption">
              {t(tagKey)}
            </AppText>
          </View>
        )}
      </View>
      <View>
        <AppText numberOfLines={1} variant="h3">
          {destinationName(name, locale)}
        </AppText>
        <AppText color="textSecondary" numberOfLines={1} variant="caption">
          {t(regionKey)}
        </AppText>
      </View>
      <AppText numberOfLines={2} style={styles.reason} variant="caption">
        {t(reasonKey)}
      </AppText>
      <View style={styles.figures}>
        <DetailPill icon="people-outline" label={coaches} />
        <DetailPill icon="cash-outline" label={price} />
      </View>
      <View style={styles.footer}>
        <AppText color="primary" style={styles.action} variant="small">
          {t('navigation.search.destinationViewCoaches')}
        </AppText>
        <Icon color={colors.textLink} name="chevron-forward" size={14} />
      </View>
    </AppPressable>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  card: {
    ...cardSurface,
    minHeight: 178,
    justifyContent: 'flex-start',
    gap: spacing.space2,
    padding: spacing.space3,
  },
  // The picture reaches the edges of the card.
  top: {
    height: SCENE_HEIGHT,
    alignItems: 'flex-start',
    marginHorizontal: -spacing.space3,
    marginTop: -spacing.space3,
    padding: spacing.space2,
  },
  scene: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: '100%',
    height: SCENE_HEIGHT,
    borderTopLeftRadius: radius.lg,
    borderTopRightRadius: radius.lg,
  },
  tag: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space1,
    paddingHorizontal: spacing.space2,
    borderRadius: radius.full,
    backgroundColor: surfaceColors.selected,
  },
  hot: { backgroundColor: tintColors.praise },
  hotText: { flexShrink: 1, color: tintColors.onPraise, fontWeight: '700' },
  reason: { flexGrow: 1 },
  figures: { alignItems: 'flex-start', gap: spacing.space1 },
  footer: { flexDirection: 'row', alignItems: 'center', gap: spacing.space1 },
  action: { fontWeight: '600' },
}));
