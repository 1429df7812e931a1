import { View } from 'react-native';

import { AppText } from '@/ui/AppText';
import { createStyles } from '@/ui/createStyles';
import { Icon, type IconName } from '@/ui/Icon';
import { surfaceColors, useTheme } from '@/ui/theme';

interface DetailFactRowProps {
  icon: IconName;
  caption: string;
  value: string;
  numberOfLines?: number;
}

export function DetailFactRow({ icon, caption, value, numberOfLines }: DetailFactRowProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.row}>
      <View style={styles.icon}>
        <Icon color={colors.textLink} name={icon} size={18} />
      </View>
      <View style={styles.texts}>
        <AppText color="textSecondary" variant="caption">
          {caption}
        </AppText>
        <AppText numberOfLines={numberOfLines} variant="h3">
          {value}
        </AppText>
      </View>
    </View>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  icon: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
    backgroundColor: surfaceColors.selected,
  },
  texts: { flex: 1 },
}));
