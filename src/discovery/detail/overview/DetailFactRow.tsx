import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import type { IconName } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { createStyles } from '@/ui/createStyles';

interface DetailFactRowProps {
  icon: IconName;
  caption: string;
  value: string;
  numberOfLines?: number;
}

export function DetailFactRow({ icon, caption, value, numberOfLines }: DetailFactRowProps) {
  const styles = useStyles();
  return (
    <View style={styles.row}>
      <IconDisc icon={icon} />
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

const useStyles = createStyles(({ spacing }) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  texts: { flex: 1 },
}));
