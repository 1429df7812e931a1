import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

import { Dot, type DotShape } from './Dot';

interface LegendDotProps {
  color: string;
  shape?: DotShape | undefined;
  label: string;
}

/** Explains the meaning of a dot. */
export function LegendDot({ color, shape, label }: LegendDotProps) {
  const styles = useStyles();
  return (
    <View style={styles.item}>
      <Dot color={color} shape={shape} />
      <AppText color="textSecondary" variant="caption">
        {label}
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  item: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
}));
