import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

import { startupColors } from './startupColors';

/** The logo of the splash screen, with its background. The app's header uses the same picture. */
const STARTUP_LOGO: number = require('../../../assets/icon.png');
const WITHOUT_MARGINS = 1.12;

interface StartupBrandProps {
  markSize: number;
  compact: boolean;
}

export const StartupBrand = memo(function StartupBrand({ markSize, compact }: StartupBrandProps) {
  const styles = useStyles();
  const markShape = { width: markSize, height: markSize, borderRadius: markSize * 0.26 };
  return (
    <View accessible aria-label="Tarnova. Find your ski coach." role="heading" style={styles.brand}>
      <View style={[styles.mark, markShape]}>
        <Image
          accessible={false}
          // Without a default source, browsers show nothing until the picture reports that it has
          // loaded.
          defaultSource={STARTUP_LOGO}
          source={STARTUP_LOGO}
          style={[StyleSheet.absoluteFill, styles.picture]}
        />
      </View>
      <AppText style={[styles.name, compact && styles.nameCompact]}>Tarnova</AppText>
      <AppText style={[styles.tagline, compact && styles.taglineCompact]}>
        Find your ski coach
      </AppText>
    </View>
  );
});

const useStyles = createStyles(({ colors, shadows, spacing }) => ({
  brand: { alignItems: 'center' },
  mark: {
    ...shadows.sm,
    overflow: 'hidden',
    marginBottom: spacing.space4,
    backgroundColor: startupColors.logo,
  },
  picture: { width: '100%', height: '100%', transform: [{ scale: WITHOUT_MARGINS }] },
  name: { color: colors.primaryDark, fontSize: 36, fontWeight: '800', lineHeight: 44 },
  nameCompact: { fontSize: 30, lineHeight: 38 },
  tagline: { color: colors.primaryDark, fontSize: 16, fontWeight: '500', lineHeight: 24 },
  taglineCompact: { fontSize: 14, lineHeight: 20 },
}));
