import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { type Locale, SUPPORTED_LOCALES } from '@/i18n/locales';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppPressable, TOUCH_TARGET } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors, useTheme } from '@/ui/theme';

/** Each language is named in itself, so that its speakers can always find it. */
const NAMES: Record<Locale, { short: string; full: string }> = {
  en: { short: 'EN', full: 'EN, English' },
  'zh-CN': { short: '简', full: '简体中文' },
  'zh-TW': { short: '繁', full: '繁體中文' },
};

export function LanguageSwitcher({ disabled }: { disabled: boolean }) {
  const { locale, setLocale } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.pill}>
      <Icon color={colors.textSecondary} name="globe-outline" size={18} style={styles.globe} />
      {SUPPORTED_LOCALES.map((choice) => {
        const isSelected = choice === locale;
        return (
          <AppPressable
            key={choice}
            aria-label={NAMES[choice].full}
            aria-selected={isSelected}
            disabled={disabled}
            onPress={() => setLocale(choice)}
            style={[styles.chip, isSelected && styles.selected]}
          >
            <AppText
              color={isSelected ? 'primary' : 'textSecondary'}
              style={styles.label}
              variant="small"
            >
              {NAMES[choice].short}
            </AppText>
          </AppPressable>
        );
      })}
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, shadows, spacing }) => ({
  pill: {
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    padding: spacing.space1,
    borderRadius: radius.full,
    backgroundColor: colors.pageBackground,
  },
  globe: { marginHorizontal: spacing.space2 },
  chip: { minWidth: TOUCH_TARGET, alignItems: 'center', borderRadius: radius.full },
  selected: { backgroundColor: surfaceColors.card, ...shadows.sm },
  label: { fontWeight: '600' },
}));
