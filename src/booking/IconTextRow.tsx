import { type StyleProp, View, type ViewStyle } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import type { IconName } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { createStyles } from '@/ui/createStyles';
import type { Tone } from '@/ui/theme';

interface IconTextRowProps {
  icon: IconName;
  title: string;
  body: string;
  tone?: Tone | undefined;
  style?: StyleProp<ViewStyle>;
}

/**
 * An icon with a title and a text, for information about a booking such as a rule or a deadline.
 */
export function IconTextRow({ icon, title, body, tone, style }: IconTextRowProps) {
  const styles = useStyles();
  return (
    <View style={[styles.row, style]}>
      <IconDisc icon={icon} size={40} tone={tone} />
      <View style={styles.texts}>
        <AppText variant="h3">{title}</AppText>
        <AppText color="textSecondary" variant="caption">
          {body}
        </AppText>
      </View>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  texts: { flex: 1 },
}));
