/*
 * Draws the banner of the sign-in screen: a title and subtitle, with a logo if there is room,
 * above a row of benefits. It takes no props and keeps no state of its own; the width, the
 * language and the colors come from hooks. `AuthHero` translates the message keys in `BENEFITS`
 * and hands the finished texts to `AuthBenefit`.
 */
import { View } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';

import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { HeroPanel } from '@/ui/content/HeroPanel';
import { Icon, type IconName } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { useTheme, veilColors } from '@/ui/theme';

/**
 * Holds message keys rather than texts, because the list is built once when the module loads,
 * while the language can change later. Each key also serves as the React key of its benefit, so no
 * two entries may share one.
 */
const BENEFITS: readonly { icon: IconName; text: MessageKey }[] = [
  { icon: 'calendar-outline', text: 'auth.benefitBooking' },
  { icon: 'chatbubble-ellipses-outline', text: 'auth.benefitChat' },
  { icon: 'card-outline', text: 'auth.benefitSecure' },
];

/** On narrower phones the logo is hidden to make room for the titles. */
const LOGO_FROM_WIDTH = 360;

export function AuthHero() {
  // At a width of 359 the logo is left out; at 360 it is shown.
  const { width } = useSafeAreaFrame();
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <HeroPanel>
      <View style={styles.head}>
        {width >= LOGO_FROM_WIDTH && (
          <View style={styles.logo}>
            <Icon color={colors.textOnPrimary} name="snow-outline" size={24} />
          </View>
        )}
        <View style={styles.titles}>
          <AppText role="heading" style={styles.white} variant="h2">
            {t('auth.loginCompactTitle')}
          </AppText>
          <AppText style={styles.white} variant="small">
            {t('auth.loginCompactSubtitle')}
          </AppText>
        </View>
      </View>
      <View style={styles.benefits}>
        {BENEFITS.map(({ icon, text }) => (
          <AuthBenefit key={text} icon={icon} text={t(text)} />
        ))}
      </View>
    </HeroPanel>
  );
}

/**
 * Expects a text that is already translated, and draws it with its icon in a rounded pill.
 */
function AuthBenefit({ icon, text }: { icon: IconName; text: string }) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.benefit}>
      <Icon color={colors.textOnPrimary} name={icon} size={14} />
      <AppText style={styles.benefitText} variant="caption">
        {text}
      </AppText>
    </View>
  );
}

/**
 * `titles` fills what the logo leaves of the row, or all of it when there is no logo.
 * `benefitText` may shrink, so a long text wraps inside its pill instead of running out of it.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  logo: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.lg,
    backgroundColor: veilColors.onDark,
  },
  titles: { flex: 1 },
  white: { color: colors.textOnPrimary },
  benefits: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
  benefit: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.space1,
    paddingHorizontal: spacing.space2,
    paddingVertical: spacing.space1,
    borderRadius: radius.full,
    backgroundColor: veilColors.onDark,
  },
  benefitText: { flexShrink: 1, color: colors.textOnPrimary },
}));
