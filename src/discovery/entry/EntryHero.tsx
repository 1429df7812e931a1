import { memo } from 'react';
import { useWindowDimensions, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { DetailPill } from '@/ui/content/DetailPill';
import { HeroPanel } from '@/ui/content/HeroPanel';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

const SCENE: number = require('../../../assets/scenes/hero.webp');
/** Breaks the text into two lines of similar length, beside the peak. */
const TITLE_WIDTH = 250;

export const EntryHero = memo(function EntryHero() {
  const { t } = useI18n();
  const styles = useStyles();
  const { typography } = useTheme();
  const { fontScale } = useWindowDimensions();
  const maxWidth = TITLE_WIDTH * fontScale;
  // A title of one line, as in Chinese, needs the room of two to stay above the snow.
  const minHeight = 2 * typography.h1.lineHeight * fontScale;
  return (
    <HeroPanel scene={SCENE}>
      <AppText role="heading" style={[styles.title, { maxWidth, minHeight }]} variant="h1">
        {t('navigation.search.heroTitle')}
      </AppText>
      <View style={styles.pills}>
        <DetailPill
          icon="ribbon-outline"
          label={t('navigation.search.trustVerified')}
          style={styles.pill}
          tone="onDark"
        />
        <DetailPill
          icon="cash-outline"
          label={t('navigation.search.transparentPricing')}
          style={styles.pill}
          tone="onDark"
        />
        <DetailPill
          icon="language-outline"
          label={t('navigation.search.multilingualTeaching')}
          style={styles.pill}
          tone="onDark"
        />
      </View>
    </HeroPanel>
  );
});

const useStyles = createStyles(({ colors, spacing }) => ({
  title: {
    marginBottom: 72,
    color: colors.textOnPrimary,
    // On narrow phones, the text reaches the snow.
    textShadowColor: colors.primaryDark,
    textShadowRadius: 6,
  },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
  pill: { backgroundColor: colors.primaryDark },
}));
