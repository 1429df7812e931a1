import { View } from 'react-native';

import { getPublicFacingAuthEmail } from '@/domain/accountEmail';
import { useI18n } from '@/i18n/I18nProvider';
import { SUPPORTED_LOCALES } from '@/i18n/locales';
import type { AuthRedirect } from '@/navigation/routes';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { surfaceColors, useTheme } from '@/ui/theme';

import { AuthGate } from './AuthGate';
import { useAuth } from './AuthProvider';
import { SignOutButton } from './SignOutButton';

const REDIRECT: AuthRedirect = { screen: 'Health' };
const SWATCHES = ['primary', 'accent', 'warning'] as const;

function LocaleCard() {
  const { locale, setLocale, t } = useI18n();
  const styles = useStyles();
  return (
    <View style={styles.card}>
      <AppText role="heading" variant="h3">
        {t('health.localeSection')}
      </AppText>
      <AppText color="textSecondary">{locale}</AppText>
      {SUPPORTED_LOCALES.map((choice) => (
        <AppButton
          key={choice}
          label={t(`language.${choice}`)}
          onPress={() => setLocale(choice)}
          variant={choice === locale ? 'primary' : 'secondary'}
        />
      ))}
    </View>
  );
}

function PaletteCard() {
  const { colors } = useTheme();
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <View style={styles.card}>
      <AppText role="heading" variant="h3">
        {t('health.paletteSection')}
      </AppText>
      {SWATCHES.map((name) => (
        <View key={name} style={styles.swatchRow}>
          <View style={[styles.swatch, { backgroundColor: colors[name] }]} />
          <View>
            <AppText>{t(`health.color.${name}`)}</AppText>
            <AppText color="textSecondary" variant="caption">
              {colors[name]}
            </AppText>
          </View>
        </View>
      ))}
    </View>
  );
}

function SessionCard() {
  const { user } = useAuth();
  const { t } = useI18n();
  const styles = useStyles();
  const identity = getPublicFacingAuthEmail(user?.email) || user?.phone || user?.id;
  return (
    <View style={styles.card}>
      <AppText role="heading" variant="h3">
        {t('health.sessionSection')}
      </AppText>
      <AppText color="textSecondary">{identity || t('health.loggedOut')}</AppText>
      <SignOutButton />
    </View>
  );
}

/** A diagnostic page for the app's foundations. No screen links to it. */
export function HealthScreen() {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <AuthGate redirect={REDIRECT}>
      <AppScreen style={styles.content}>
        <View>
          <AppText role="heading" variant="h1">
            {t('health.title')}
          </AppText>
          <AppText color="textSecondary">{t('health.subtitle')}</AppText>
        </View>
        <LocaleCard />
        <PaletteCard />
        <SessionCard />
      </AppScreen>
    </AuthGate>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  content: { gap: spacing.space4 },
  card: {
    gap: spacing.space3,
    padding: spacing.space4,
    borderRadius: radius.lg,
    borderWidth: 1,
    borderColor: colors.border,
    backgroundColor: surfaceColors.card,
  },
  swatchRow: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  swatch: { width: 40, height: 40, borderRadius: radius.md },
}));
