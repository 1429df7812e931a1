import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

import { Dot } from './Dot';

/** Explains the meaning of a colour. */
export function LegendDot({ color, label }: { color: string; label: string }) {
  const styles = useStyles();
  return (
    <View style={styles.item}>
      <Dot color={color} />
      <AppText color="textSecondary" variant="caption">
        {label}
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  item: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
}));
