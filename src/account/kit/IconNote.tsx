import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { Icon, type IconName } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

/** Small print behind a glyph. */
export function IconNote({ icon, text }: { icon: IconName; text: string }) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.note}>
      <Icon color={colors.textSecondary} name={icon} size={14} style={styles.icon} />
      <AppText color="textSecondary" style={styles.text} variant="caption">
        {text}
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  note: { flexDirection: 'row', gap: spacing.space1 },
  icon: { marginTop: 2 },
  text: { flex: 1 },
}));
