import { HeaderShownContext } from '@react-navigation/elements';
import { useContext } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { type Edge, SafeAreaView } from 'react-native-safe-area-context';

import { createStyles } from '../createStyles';
import {
  RefreshableScrollView,
  type RefreshableScrollViewProps,
} from '../lists/RefreshableScrollView';

export interface AppScreenProps extends Omit<
  RefreshableScrollViewProps,
  'style' | 'contentContainerStyle'
> {
  scroll?: boolean | undefined;
  padded?: boolean | undefined;
  /** For the content; applied after the padding. */
  style?: StyleProp<ViewStyle>;
}

const SIDES: Edge[] = ['left', 'right'];
const SIDES_AND_TOP: Edge[] = ['top', ...SIDES];

/** The frame of a screen. Further properties go to the view or scroll view that holds the content. */
export function AppScreen({
  scroll = true,
  padded = true,
  style,
  children,
  ref,
  ...content
}: AppScreenProps) {
  const styles = useStyles();
  // A navigator's header already keeps the screen below the status bar.
  const underHeader = useContext(HeaderShownContext);
  return (
    <SafeAreaView edges={underHeader ? SIDES : SIDES_AND_TOP} style={styles.screen}>
      {scroll ? (
        <RefreshableScrollView
          keyboardShouldPersistTaps="handled"
          {...content}
          ref={ref}
          contentContainerStyle={[styles.scrolled, padded && styles.padded, style]}
          style={styles.fill}
        >
          {children}
        </RefreshableScrollView>
      ) : (
        <View {...content} style={[styles.fill, padded && styles.padded, style]}>
          {children}
        </View>
      )}
    </SafeAreaView>
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  screen: { flex: 1, backgroundColor: colors.pageBackground },
  fill: { flex: 1 },
  scrolled: { flexGrow: 1 },
  padded: { paddingHorizontal: spacing.space4, paddingVertical: spacing.space5 },
}));
