import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { HeaderHeightContext, HeaderShownContext } from '@react-navigation/elements';
import { type ReactNode, useContext } from 'react';
import { KeyboardAvoidingView, type StyleProp, View, type ViewStyle } from 'react-native';
import { type Edge, SafeAreaView } from 'react-native-safe-area-context';

import { createStyles } from '../createStyles';
import {
  RefreshableScrollView,
  type RefreshableScrollViewProps,
} from '../lists/RefreshableScrollView';
import { useNoticeRoom } from './noticeRoom';

export interface AppScreenProps extends Omit<
  RefreshableScrollViewProps,
  'style' | 'contentContainerStyle'
> {
  scroll?: boolean | undefined;
  padded?: boolean | undefined;
  /** Makes the content shrink for the keyboard, as `FormScreen` does. */
  avoidsKeyboard?: boolean | undefined;
  /** Shown below the content without scrolling, and above the keyboard with `avoidsKeyboard`. */
  footer?: ReactNode;
  /** The style of the content, applied after the padding. */
  style?: StyleProp<ViewStyle>;
}

/** The edges where no header or tab bar already keeps the content clear of the system bars. */
function useUncoveredEdges(): Edge[] {
  const edges: Edge[] = ['left', 'right'];
  if (!useContext(HeaderShownContext)) edges.push('top');
  if (useContext(BottomTabBarHeightContext) === undefined) edges.push('bottom');
  return edges;
}

/**
 * The frame of a screen. Other properties are passed to the view or scroll view around the content.
 */
export function AppScreen({
  scroll = true,
  padded = true,
  avoidsKeyboard = false,
  footer,
  style,
  children,
  ref,
  ...content
}: AppScreenProps) {
  const styles = useStyles();
  const edges = useUncoveredEdges();
  const headerHeight = useContext(HeaderHeightContext) ?? 0;
  const noticeHeight = useNoticeRoom();
  const body = scroll ? (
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
  );
  return (
    <SafeAreaView edges={edges} style={styles.screen}>
      {noticeHeight > 0 ? <View style={{ height: noticeHeight }} /> : null}
      {avoidsKeyboard ? (
        // Inside the safe area, so that the bottom inset is hidden behind the keyboard.
        <KeyboardAvoidingView
          behavior="padding"
          keyboardVerticalOffset={headerHeight}
          style={styles.fill}
        >
          {body}
          {footer}
        </KeyboardAvoidingView>
      ) : (
        <>
          {body}
          {footer}
        </>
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
