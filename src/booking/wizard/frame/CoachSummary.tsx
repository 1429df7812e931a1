import { View } from 'react-native';

import { dotted } from '@/domain/plainText';
import { fill } from '@/i18n/fill';
import { formatMoney } from '@/i18n/formatMoney';
import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { AppText } from '@/ui/content/AppText';
import { Avatar } from '@/ui/content/Avatar';
import { HeroPanel } from '@/ui/content/HeroPanel';
import { createStyles } from '@/ui/createStyles';
import { veilColors } from '@/ui/theme';

import type { StepProps } from '../stepProps';
import { useWizardFields } from '../useBookingWizard';

/** Returns the hourly price in the resort's currency; undefined until a resort is selected. */
function usePriceText({ wizard, init }: StepProps): string | undefined {
  const { t, locale } = useI18n();
  const { selectedResort: resort, ...lesson } = useWizardFields(
    wizard,
    'selectedResort',
    'lessonType',
    'groupAllowed',
  );
  if (!resort && init.coachResorts.length > 0) return undefined;
  const isGroup = lesson.lessonType === 'group' && lesson.groupAllowed;
  const price = resort?.[isGroup ? 'groupPrice' : 'privatePrice'];
  if (!price || !resort.settlementCurrency) return t('booking.priceToConfirm');
  return (
    formatMoney(price, resort.settlementCurrency, locale) +
    t(isGroup ? 'search.pricePerPersonHour' : 'booking.perHour')
  );
}

/** The coach's name and rating, the price and the shortest lesson. */
export function CoachSummary({ wizard, init }: StepProps) {
  const { t, locale } = useI18n();
  const styles = useStyles();
  const { coach, bookingPolicy } = init;
  const price = usePriceText({ wizard, init });
  const { minBookingHours: hours } = bookingPolicy;
  const terms = dotted(price, hours > 1 && fill(t('booking.minBooking'), { hours }));
  const { avgRating, ratingCount } = coach;
  const reviews = textForCount(t, locale, 'booking.reviews', { count: ratingCount });
  return (
    <HeroPanel>
      <View style={styles.row}>
        <View style={styles.coach}>
          <Avatar uri={coach.avatarUrl} userId={coach.coachId} />
          <View style={styles.texts}>
            <AppText
              adjustsFontSizeToFit
              minimumFontScale={0.78}
              numberOfLines={1}
              style={styles.white}
              variant="h2"
            >
              {coach.publicName || t('booking.coach')}
            </AppText>
            <AppText style={styles.white} variant="caption">
              {avgRating
                ? `★ ${avgRating.toFixed(1)} · ${ratingCount} ${reviews}`
                : t('booking.verifiedCoach')}
            </AppText>
          </View>
        </View>
        {terms ? (
          <View style={styles.pill}>
            <AppText style={[styles.white, styles.price]} variant="caption">
              {terms}
            </AppText>
          </View>
        ) : null}
      </View>
    </HeroPanel>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  // The price wraps below the name when both do not fit on one line.
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.space2,
  },
  coach: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  texts: { flexShrink: 1 },
  white: { color: colors.textOnPrimary },
  pill: {
    paddingHorizontal: spacing.space3,
    paddingVertical: spacing.space1,
    borderRadius: radius.full,
    backgroundColor: veilColors.onDark,
  },
  price: { fontWeight: '700' },
}));
