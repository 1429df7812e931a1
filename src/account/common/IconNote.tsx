import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import type { IconName } from '@/ui/content/Icon';
import { LeadingIcon } from '@/ui/content/LeadingIcon';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

export function IconNote({ icon, text }: { icon: IconName; text: string }) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.note}>
      <LeadingIcon color={colors.textSecondary} leads="caption" name={icon} size={14} />
      <AppText color="textSecondary" style={styles.text} variant="caption">
        {text}
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  note: { flexDirection: 'row', gap: spacing.space1 },
  text: { flex: 1 },
}));
