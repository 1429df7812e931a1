import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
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
