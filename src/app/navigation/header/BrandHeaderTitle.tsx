import { Image, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

const LOGO: number = require('../../../../assets/icon.png');

/** The header title of every tab's first screen. */
export function BrandHeaderTitle() {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <View
      accessible
      aria-label={t('navigation.search.brandName')}
      role="heading"
      style={styles.brand}
    >
      <Image aria-hidden source={LOGO} style={styles.logo} />
      <AppText aria-hidden variant="h2">
        Tar
        <AppText style={styles.ending} variant="h2">
          nova
        </AppText>
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  brand: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  logo: { width: 28, height: 28, borderRadius: radius.md },
  ending: { color: colors.primary },
}));
