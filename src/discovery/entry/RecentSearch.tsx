import { View } from 'react-native';

import { AppText } from '@/ui/AppText';
import { createStyles } from '@/ui/createStyles';
import { Icon } from '@/ui/Icon';
import { useTheme } from '@/ui/theme';

export function RecentSearch({ label }: { label: string }) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.search}>
      <Icon color={colors.textSecondary} name="time-outline" size={16} />
      <AppText numberOfLines={1} style={styles.label} variant="small">
        {label}
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  search: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  label: { maxWidth: 168 },
}));
