/*
 * Shows the text variants, text colours, hero panel and icons as plain samples without state. The
 * lists below drive the samples, so adding an entry to one of them is enough to show it.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';

import { AppText, type AppTextColor, type AppTextVariant } from '../content/AppText';
import { HeroPanel } from '../content/HeroPanel';
import { Icon, type IconName } from '../content/Icon';
import { createStyles } from '../createStyles';
import { theme } from '../theme';
import { GallerySection } from './GallerySection';

/**
 * The type rejects a name that `AppText` does not know, but it does not demand a complete list. A
 * new variant must be added here by hand to appear.
 */
const VARIANTS: AppTextVariant[] = ['h1', 'h2', 'h3', 'body', 'small', 'caption'];
const COLORS: AppTextColor[] = [
  'textPrimary',
  'textSecondary',
  'primary',
  'danger',
  'success',
  'warning',
  'info',
];
/**
 * The position matters. The size is 16 + 4 × index, so the five icons grow from 16 to 32, and
 * index 3, the star, gets the accent colour at size 28. After reordering, another icon would get
 * that colour.
 */
const ICONS: IconName[] = ['search', 'calendar-outline', 'heart-outline', 'star', 'snow-outline'];

export function TextGallery() {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <>
      <GallerySection name="AppText">
        {VARIANTS.map((variant) => (
          <AppText key={variant} variant={variant}>
            {t('common.startupTitle')}
          </AppText>
        ))}
      </GallerySection>
      <GallerySection name="AppText: color">
        <View style={styles.row}>
          {COLORS.map((color) => (
            <AppText key={color} color={color} variant="small">
              {color}
            </AppText>
          ))}
        </View>
      </GallerySection>
      <GallerySection name="HeroPanel">
        <HeroPanel>
          <AppText style={styles.white} variant="h2">
            {t('common.startupTitle')}
          </AppText>
        </HeroPanel>
      </GallerySection>
      <GallerySection name="Icon">
        <View style={styles.row}>
          {ICONS.map((name, index) => (
            <Icon
              key={name}
              color={index === 3 ? theme.colors.accent : theme.colors.primary}
              name={name}
              size={16 + 4 * index}
            />
          ))}
        </View>
      </GallerySection>
    </>
  );
}

/**
 * `white` takes the theme's colour for text on the primary colour, for the heading inside the hero
 * panel.
 */
const useStyles = createStyles(({ colors, spacing }) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.space3 },
  white: { color: colors.textOnPrimary },
}));
