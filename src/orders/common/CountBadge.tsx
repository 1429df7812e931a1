import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors } from '@/ui/theme';

interface CountBadgeProps {
  count: number;
  look: 'urgent' | 'chosen' | 'onChosen' | 'plain';
}

export function CountBadge({ count, look }: CountBadgeProps) {
  const styles = useStyles();
  const isDark = look === 'urgent' || look === 'chosen';
  return (
    <View style={[styles.badge, styles[look]]}>
      <AppText
        maxFontSizeMultiplier={1.1}
        style={[styles.count, isDark && styles.onDark]}
        variant="caption"
      >
        {count}
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  badge: { minWidth: 18, paddingHorizontal: spacing.space1, borderRadius: radius.full },
  urgent: { backgroundColor: colors.danger },
  chosen: { backgroundColor: colors.actionPrimary },
  onChosen: { backgroundColor: surfaceColors.card },
  plain: { backgroundColor: colors.border },
  count: { fontWeight: '700', textAlign: 'center' },
  onDark: { color: colors.textOnPrimary },
}));
