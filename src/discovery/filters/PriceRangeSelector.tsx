/*
 * Lets the user set a price range in three ways: by a card that sets both limits, by quick chips
 * for one limit, or by a reset to any price. The parent owns the range, and each press hands it a
 * complete new one through `onChange`. Cards come from the current results when there are any
 * ranges to show, otherwise from a fixed set. The header always describes the range now in force,
 * however it was chosen.
 */
import { View } from 'react-native';

import { useCurrency } from '@/i18n/CurrencyProvider';
import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { AppText } from '@/ui/content/AppText';
import { Icon, type IconName } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

import { FilterChips } from './FilterChips';
import { PriceBucketCard } from './PriceBucketCard';
import { FALLBACK_PRICE_BUCKETS, mostAvailable, type PriceBucket } from './priceBuckets';
import {
  chosenPriceText,
  MAX_PRICE_QUICK_VALUES,
  MIN_PRICE_QUICK_VALUES,
  type PriceRange,
  priceRangeText,
  withMaxPrice,
  withMinPrice,
} from './priceRange';

/**
 * Limits are strings, and an empty one means that this end is open.
 */
const ANY_PRICE: PriceRange = { minPrice: '', maxPrice: '' };

interface PriceRangeSelectorProps {
  range: PriceRange;
  /**
   * Only affects the note on the price unit: the group text from two riders on, the private lesson
   * text for one.
   */
  riders: number;
  /** Price ranges based on the current results; empty when there are too few prices to divide. */
  buckets: readonly PriceBucket[];
  /**
   * Receives both limits, even when only one was pressed.
   */
  onChange: (range: PriceRange) => void;
}

export function PriceRangeSelector({ range, riders, buckets, onChange }: PriceRangeSelectorProps) {
  const { locale, t } = useI18n();
  const { formatJpyShort } = useCurrency();
  const styles = useStyles();
  const { minPrice, maxPrice } = range;
  // Computed from the ranges of the results alone, never from the fallback ones, whose cards show
  // no counts. Without a best range the note is left out.
  const best = mostAvailable(buckets);
  // An empty value stands for the open end and gets the given text, since Number('') would
  // otherwise be formatted as a price of 0.
  const quickLabel = (value: string, open: string) =>
    value ? formatJpyShort(Number(value)) : open;
  // A card is active only if both limits equal its own as strings. With a minimum of 5000 and a
  // maximum of 12000, a card for 5000 to 10000 is inactive, though the 5000 minimum chip, if
  // offered, is active. So no card may be active at all. The quick chips pass the whole range to
  // `withMinPrice` or `withMaxPrice`, so the other limit is available there. The reset appears
  // only while at least one limit is set.
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <View style={styles.texts}>
          <AppText variant="h2">{chosenPriceText(range, t, formatJpyShort)}</AppText>
          <Note
            icon="time-outline"
            text={t(riders > 1 ? 'search.priceUnitGroup' : 'search.priceUnitPrivate')}
          />
          {best ? (
            <Note
              icon="trending-up-outline"
              text={textForCount(t, locale, 'search.priceMostAvailable', {
                range: priceRangeText(best, t, formatJpyShort),
                count: best.resultCount,
              })}
            />
          ) : null}
        </View>
        {minPrice || maxPrice ? (
          <AppPressable onPress={() => onChange(ANY_PRICE)} style={styles.any}>
            <AppText color="primary" style={styles.anyText} variant="small">
              {t('search.priceAny')}
            </AppText>
          </AppPressable>
        ) : null}
      </View>
      <View aria-label={t('search.priceLabel')} role="radiogroup" style={styles.buckets}>
        {(buckets.length > 0 ? buckets : FALLBACK_PRICE_BUCKETS).map((bucket, position) => (
          <PriceBucketCard
            key={bucket.id}
            active={bucket.minPrice === minPrice && bucket.maxPrice === maxPrice}
            bucket={bucket}
            isFromResults={buckets.length > 0}
            onPress={() => onChange({ minPrice: bucket.minPrice, maxPrice: bucket.maxPrice })}
            position={position}
          />
        ))}
      </View>
      <FilterChips
        isActive={(value) => value === minPrice}
        label={t('search.minPrice')}
        minor
        onPress={(value) => onChange(withMinPrice(range, value))}
        options={MIN_PRICE_QUICK_VALUES.map((value) => ({
          value,
          label: quickLabel(value, t('search.priceNoMin')),
        }))}
      />
      <FilterChips
        isActive={(value) => value === maxPrice}
        label={t('search.maxPrice')}
        minor
        onPress={(value) => onChange(withMaxPrice(range, value))}
        options={MAX_PRICE_QUICK_VALUES.map((value) => ({
          value,
          label: quickLabel(value, t('search.priceNoMax')),
        }))}
      />
    </View>
  );
}

/**
 * A small icon with a caption. The text takes the remaining width, so that a long note wraps
 * beside the icon instead of running out of the row.
 */
function Note({ icon, text }: { icon: IconName; text: string }) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.note}>
      <Icon color={colors.textSecondary} name={icon} size={14} />
      <AppText color="textSecondary" style={styles.noteText} variant="caption">
        {text}
      </AppText>
    </View>
  );
}

/**
 * Only the gap between rows is set for the cards; the gap between columns comes from their 48%
 * width.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  card: {
    gap: spacing.space3,
    padding: spacing.space3,
    borderRadius: radius.lg,
    backgroundColor: colors.pageBackground,
  },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.space2 },
  texts: { flex: 1 },
  note: { flexDirection: 'row', alignItems: 'center', gap: spacing.space1 },
  noteText: { flex: 1 },
  any: { paddingHorizontal: spacing.space2 },
  anyText: { fontWeight: '600' },
  buckets: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: spacing.space2,
  },
}));
