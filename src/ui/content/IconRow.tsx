import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { createStyles } from '../createStyles';
import { IconDisc, type IconDiscProps } from './IconDisc';

interface IconRowProps extends IconDiscProps {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** Lines of text beside an icon. */
export function IconRow({ children, style, ...disc }: IconRowProps) {
  const styles = useStyles();
  return (
    <View style={[styles.row, style]}>
      <IconDisc {...disc} />
      <View style={styles.texts}>{children}</View>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  texts: { flex: 1 },
}));
