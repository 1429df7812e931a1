/*
 * Renders the bar with the price on one side and two buttons on the other: a small one for
 * contacting the coach and a wide one for the next step. The bar holds no state of its own. The
 * parent decides the price, the action and whether a contact request is running, and gets presses
 * back through the two callbacks. Only the price text is worked out here, by a helper that treats
 * yen differently from other currencies.
 */
import { View } from 'react-native';

import { numberFormat } from '@/domain/formatters';
import { useCurrency } from '@/i18n/CurrencyProvider';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppButton } from '@/ui/controls/AppButton';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { FootBar } from '@/ui/layout/FootBar';
import { Spinner } from '@/ui/states/Spinner';
import { surfaceColors, useTheme } from '@/ui/theme';

import type { ContextPrice } from '../coachDetailTypes';
import type { CoachDetailPrimaryAction } from './primaryAction';

/**
 * Has one entry per primary action, since the action itself is the lookup key. "as const" keeps
 * the values as literal message keys instead of plain strings.
 */
const ACTION_LABELS = {
  book: 'search.detailBookLesson',
  'contact-for-price': 'search.detailContactForPrice',
  unavailable: 'search.detailContactFirst',
} as const;

interface BookingBarProps {
  /**
   * When undefined, a text takes the place of the amount, and the line with the unit is left out.
   */
  price: ContextPrice | undefined;
  /**
   * Selects the label of the wide button, which is disabled only for "unavailable". The contact
   * button does not depend on it.
   */
  action: CoachDetailPrimaryAction;
  contacting: boolean;
  onAct: () => void;
  onContact: () => void;
}

/** Shows the price and the next step at the bottom of the page, always visible. */
export function BookingBar({ price, action, contacting, onAct, onContact }: BookingBarProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { formatJpy } = useCurrency();
  return (
    <FootBar style={styles.bar}>
      <View style={styles.price}>
        <AppText color="textSecondary" variant="caption">
          {t('search.priceStatus')}
        </AppText>
        <AppText adjustsFontSizeToFit minimumFontScale={0.82} numberOfLines={1} variant="h2">
          {price ? amountText(price, formatJpy) : t('search.priceUnavailable')}
        </AppText>
        {price ? (
          <AppText color="textSecondary" variant="caption">
            {t(
              price.unit === 'person_hour' ? 'search.pricePerPersonHour' : 'search.pricePerHour',
            ).trim()}
          </AppText>
        ) : null}
      </View>
      <View style={styles.actions}>
        <AppPressable
          aria-busy={contacting}
          aria-label={t('search.detailContactCoach')}
          onPress={onContact}
          style={styles.contact}
        >
          {contacting ? (
            <Spinner />
          ) : (
            <Icon color={colors.textLink} name="chatbubble-ellipses-outline" size={22} />
          )}
        </AppPressable>
        <AppButton
          disabled={action === 'unavailable'}
          label={t(ACTION_LABELS[action])}
          onPress={onAct}
          style={styles.act}
        />
      </View>
    </FootBar>
  );
}

/** Yen are converted to the user's currency; other currencies are shown as the coach set them. */
function amountText(
  { amount, currency }: Pick<ContextPrice, 'amount' | 'currency'>,
  formatJpy: (amount: number) => string,
): string {
  // The formatter takes an amount in yen, so an amount in another currency must not reach it.
  if (currency === 'JPY') return formatJpy(amount);
  // Whole amounts get no decimals and others exactly two: 85 becomes "EUR 85" and 85.5 becomes
  // "EUR 85.50". The minimum pads the missing zero, and the maximum rounds longer fractions.
  const decimals = Number.isInteger(amount) ? 0 : 2;
  const format = numberFormat(undefined, {
    minimumFractionDigits: decimals,
    maximumFractionDigits: decimals,
  });
  // The number is formatted without a currency style, so the code has to be put in front by hand.
  return `${currency} ${format.format(amount)}`;
}

/**
 * The unequal flexGrow values make this work: on a shared line, of 1001 spare points the price
 * takes 1000 and the buttons 1, so the buttons keep about their natural width. Once wrapped, the
 * buttons are alone on their line and their flexGrow of 1 claims all of it.
 */
const useStyles = createStyles(({ colors, radius, shadows, spacing }) => ({
  // When the buttons do not fit beside the price, they wrap below it and fill that line.
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing.space3,
    rowGap: spacing.space2,
    paddingHorizontal: spacing.space4,
    paddingVertical: spacing.space2,
    backgroundColor: surfaceColors.card,
    ...shadows.lg,
  },
  price: { flexGrow: 1000 },
  actions: { flexDirection: 'row', flexGrow: 1, gap: spacing.space3 },
  contact: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
  },
  act: { flexGrow: 1, flexShrink: 1 },
}));
