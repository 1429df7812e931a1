import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { Icon, type IconName } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors, useTheme } from '@/ui/theme';

/** One reason to book with this app. Several chips share the width of a row. */
export function TrustChip({ icon, label }: { icon: IconName; label: string }) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.chip}>
      <Icon color={colors.primary} name={icon} size={16} />
      <AppText style={styles.label} variant="caption">
        {label}
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  chip: {
    flex: 1,
    minHeight: 42,
    alignItems: 'center',
    gap: spacing.space1,
    paddingHorizontal: spacing.space1,
    paddingVertical: spacing.space2,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
    backgroundColor: surfaceColors.card,
  },
  label: { fontWeight: '600', textAlign: 'center' },
}));
