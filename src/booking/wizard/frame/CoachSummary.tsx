import { View } from 'react-native';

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

/** The coach's name and rating, and the hourly price in the resort's currency. */
export function CoachSummary({ wizard, init: { coach } }: StepProps) {
  const { t, locale } = useI18n();
  const styles = useStyles();
  const { hourlyPrice, selectedResort } = useWizardFields(wizard, 'hourlyPrice', 'selectedResort');
  const currency = selectedResort?.settlementCurrency;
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
        <View style={styles.pill}>
          <AppText style={[styles.white, styles.price]} variant="caption">
            {hourlyPrice && currency
              ? formatMoney(hourlyPrice, currency, locale) + t('booking.perHour')
              : t('booking.priceToConfirm')}
          </AppText>
        </View>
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
