/*
 * Draws one price range as a radio card with its tier, its limits and, if the range was derived
 * from results, the number of coaches in it. Selection and presses belong to the parent, which
 * must supply the surrounding radio group.
 */
import { useCurrency } from '@/i18n/CurrencyProvider';
import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { AppText } from '@/ui/content/AppText';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors } from '@/ui/theme';

import type { PriceBucket } from './priceBuckets';
import { priceRangeText } from './priceRange';

/**
 * Ordered from cheapest to most expensive, because a card picks its tier by position: 0 is budget
 * and 3 is luxury. A position past the end also reads as luxury.
 */
const TIERS = [
  'search.priceTierBudget',
  'search.priceTierStandard',
  'search.priceTierPremium',
  'search.priceTierLuxury',
] as const;

interface PriceBucketCardProps {
  bucket: PriceBucket;
  /** The position among the four ranges, starting with the cheapest. */
  position: number;
  /**
   * False for the fixed fallback ranges, which get a different caption and no count.
   */
  isFromResults: boolean;
  /**
   * Sets the checked state for screen readers as well as the colours.
   */
  active: boolean;
  onPress: () => void;
}

export function PriceBucketCard({
  bucket,
  position,
  isFromResults,
  active,
  onPress,
}: PriceBucketCardProps) {
  const { locale, t } = useI18n();
  const { formatJpyShort } = useCurrency();
  const styles = useStyles();
  // Displayed only for ranges from results. The number is written separately, before the text that
  // `textForCount` selects for it.
  const count = bucket.resultCount;
  return (
    <AppPressable
      aria-checked={active}
      onPress={onPress}
      role="radio"
      style={[styles.card, active && styles.active]}
    >
      <AppText color="textSecondary" numberOfLines={1} variant="caption">
        {t(isFromResults ? 'search.priceDynamicRange' : 'search.pricePopularRange')}
      </AppText>
      <AppText color={active ? 'primary' : 'textPrimary'} variant="h3">
        {t(TIERS[position] ?? 'search.priceTierLuxury')}
      </AppText>
      <AppText variant="small">{priceRangeText(bucket, t, formatJpyShort)}</AppText>
      {isFromResults ? (
        <AppText color="textSecondary" variant="caption">
          {`${count} ${textForCount(t, locale, 'search.resultsCount', { count })}`}
        </AppText>
      ) : null}
    </AppPressable>
  );
}

/**
 * At 48% two cards fit in a row, and the parent's `space-between` turns the remaining 4% into the
 * gap.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  card: {
    width: '48%',
    justifyContent: 'flex-start',
    padding: spacing.space2,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    backgroundColor: surfaceColors.card,
  },
  active: { borderColor: colors.primary, backgroundColor: surfaceColors.selected },
}));
