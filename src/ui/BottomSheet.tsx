/*
 * Draws a panel over a scrim at the bottom of the screen, with an optional head, a body and an
 * optional footer. The safe area, window size and font scale go through `getBottomSheetLayout`,
 * whose result sets the paddings, the height limit and the direction of a responsive footer. The
 * sheet keeps no open state of its own: its controls call `onClose`, and the caller answers by
 * changing `visible`. That flag drives both the window's fade and the panel's slide.
 */
import {
  Children,
  Fragment,
  isValidElement,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import {
  Animated,
  Easing,
  KeyboardAvoidingView,
  Pressable,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { useSafeAreaFrame, useSafeAreaInsets } from 'react-native-safe-area-context';

import { useReducedMotion } from '@/platform/reducedMotion';

import { AppModal } from './AppModal';
import { AppText } from './AppText';
import { type BottomSheetLayout, getBottomSheetLayout } from './bottomSheetLayout';
import { createStyles } from './createStyles';
import { IconButton } from './IconButton';
import { NATIVE_DRIVER } from './nativeDriver';
import { surfaceColors } from './theme';
import { type BottomSheetHandle, useFieldAboveKeyboard } from './useFieldAboveKeyboard';

export interface BottomSheetProps {
  /**
   * Receives the handle made by `useFieldAboveKeyboard`, not a view.
   */
  ref?: Ref<BottomSheetHandle> | undefined;
  visible: boolean;
  /** Asked for by the system's back action, the scrim and the close button. */
  onClose: () => void;
  /** What a screen reader says of the scrim and of the close button. */
  closeLabel: string;
  /**
   * Also passed to the window as its accessible label.
   */
  title?: string | undefined;
  /**
   * Shown only together with a title or a close button, because the whole head is left out when
   * both are missing.
   */
  subtitle?: string | undefined;
  closeButton?: boolean | undefined;
  /**
   * When false, a press on the scrim does nothing, but the back action and the close button still
   * call `onClose`.
   */
  dismissOnScrim?: boolean | undefined;
  /** The greatest part of the screen's height that the sheet takes. */
  maxHeightShare?: number | undefined;
  /** False for a body that scrolls by itself, such as a list. */
  scroll?: boolean | undefined;
  children?: ReactNode;
  /** Stays in place below the scrolling body; buttons in a row share its width. */
  footer?: ReactNode;
  /**
   * "responsive", the default, stacks the parts when the layout's `stackFooter` says so; the other
   * two values ignore the layout.
   */
  footerDirection?: 'row' | 'column' | 'responsive' | undefined;
}

/**
 * `windowKey` joins the measures into a text such as "390 844 1". Equal measures give equal keys,
 * so it can be compared by value, unlike the layout object.
 */
function useLayout(): { layout: BottomSheetLayout; height: number; windowKey: string } {
  const { width, height } = useSafeAreaFrame();
  const { fontScale } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  return {
    layout: getBottomSheetLayout({ width, height, fontScale, safeTop: top, safeBottom: bottom }),
    height,
    windowKey: `${width} ${height} ${fontScale}`,
  };
}

/** Moves the panel up as the window fades in, and down again as it fades out. */
function useRise(visible: boolean, distance: number): Animated.Value {
  const reducedMotion = useReducedMotion();
  // One value serves for the component's whole life. It starts at `distance`, so a sheet that is
  // mounted already visible still slides up.
  const [offset] = useState(() => new Animated.Value(distance));
  useEffect(() => {
    // The move begins wherever the panel is now, so a sheet closed halfway up turns back from
    // there without a jump. With reduced motion it takes no time. When `distance` changes while
    // the sheet is hidden, for instance as the phone is turned, the effect runs again and moves
    // the panel to the new resting place.
    const move = Animated.timing(offset, {
      toValue: visible ? 0 : distance,
      duration: reducedMotion ? 0 : 250,
      easing: visible ? Easing.out(Easing.cubic) : Easing.in(Easing.cubic),
      useNativeDriver: NATIVE_DRIVER,
    });
    move.start();
    // Ends the old move before the next one drives the same value, and also on unmount.
    return () => move.stop();
  }, [offset, visible, distance, reducedMotion]);
  return offset;
}

/** What a footer holds, also when it comes in a fragment. */
function partsOf(footer: ReactNode): ReactNode[] {
  // Only one level is opened: a fragment within the fragment counts as a single part, as does a
  // component that renders several buttons. `Children.toArray` drops null and booleans, so a
  // button left out by a condition leaves no empty cell in the row.
  const isFragment = isValidElement<{ children?: ReactNode }>(footer) && footer.type === Fragment;
  return Children.toArray(isFragment ? footer.props.children : footer);
}

/** The one container of every sheet that rises from the bottom of the screen. */
export function BottomSheet({
  ref,
  visible,
  onClose,
  closeLabel,
  title,
  subtitle,
  closeButton = false,
  dismissOnScrim = true,
  maxHeightShare = 1,
  scroll = true,
  children,
  footer,
  footerDirection = 'responsive',
}: BottomSheetProps) {
  const styles = useStyles();
  const { layout, height, windowKey } = useLayout();
  // Stays null when `scroll` is false, as no `ScrollView` is rendered then.
  const body = useRef<ScrollView>(null);
  const handle = useFieldAboveKeyboard(body, {
    visible,
    margin: layout.bottomClearance + 72,
    windowKey,
  });
  useImperativeHandle(ref, () => handle, [handle]);

  // The panel travels half the screen's height: on a screen 844 high it starts 422 below its
  // place.
  const offset = useRise(visible, height / 2);
  const footerInColumn =
    footerDirection === 'column' || (footerDirection === 'responsive' && layout.stackFooter);
  const sides = { paddingHorizontal: layout.horizontalPadding };
  // The clearance at the screen's bottom belongs to whichever part is lowest. With a footer the
  // body needs just a small gap, or the clearance would be counted twice.
  const bodyPadding = { ...sides, paddingBottom: footer ? 8 : layout.bottomClearance };

  // The smaller height limit wins: with a share of 0.5 on a screen 844 high the panel gets at most
  // 422, or less if the layout's own maximum is lower.
  return (
    <AppModal
      animationType="fade"
      aria-label={title}
      onRequestClose={onClose}
      transparent
      visible={visible}
    >
      <KeyboardAvoidingView behavior="height" style={base.fill}>
        <View style={[base.root, { paddingTop: layout.topClearance }]}>
          {/* The panel comes before the scrim, so that keys and screen readers reach it first. */}
          <Animated.View
            style={[
              styles.panel,
              {
                maxHeight: Math.min(layout.maxHeight, height * maxHeightShare),
                transform: [{ translateY: offset }],
              },
            ]}
            tabIndex={-1}
          >
            <View style={styles.grabber} />
            {title || closeButton ? (
              <View style={[styles.head, sides]}>
                <View style={styles.headTexts}>
                  {title ? (
                    <AppText role="heading" variant="h2">
                      {title}
                    </AppText>
                  ) : null}
                  {subtitle ? (
                    <AppText color="textSecondary" variant="caption">
                      {subtitle}
                    </AppText>
                  ) : null}
                </View>
                {closeButton ? (
                  <IconButton
                    icon="close"
                    label={closeLabel}
                    onPress={onClose}
                    style={styles.close}
                  />
                ) : null}
              </View>
            ) : null}
            {scroll ? (
              <ScrollView
                ref={body}
                contentContainerStyle={[styles.content, bodyPadding]}
                keyboardDismissMode="on-drag"
                keyboardShouldPersistTaps="handled"
                showsVerticalScrollIndicator={false}
                style={base.body}
              >
                {children}
              </ScrollView>
            ) : (
              <View style={[base.body, bodyPadding]}>{children}</View>
            )}
            {footer ? (
              <View
                style={[
                  styles.footer,
                  footerInColumn ? base.column : base.row,
                  sides,
                  { paddingBottom: layout.bottomClearance },
                ]}
              >
                {partsOf(footer).map((part, index) => (
                  <View key={index} style={!footerInColumn && base.cell}>
                    {part}
                  </View>
                ))}
              </View>
            ) : null}
          </Animated.View>
          <Pressable
            aria-label={closeLabel}
            onPress={dismissOnScrim ? onClose : undefined}
            role="button"
            style={base.scrim}
          />
        </View>
      </KeyboardAvoidingView>
    </AppModal>
  );
}

/**
 * The body may shrink but not grow: a short one gives a low sheet, and a long one gives up height
 * so that head and footer keep theirs. Cells start from a width of zero and grow equally, so
 * buttons in a row are equally wide whatever their texts.
 */
const base = StyleSheet.create({
  fill: { flex: 1 },
  root: { flex: 1, justifyContent: 'flex-end' },
  body: { flexGrow: 0, flexShrink: 1 },
  cell: { flexGrow: 1, flexBasis: 0 },
  row: { flexDirection: 'row' },
  column: { flexDirection: 'column' },
  scrim: { ...StyleSheet.absoluteFill, backgroundColor: surfaceColors.scrim },
});

/**
 * The panel's `zIndex` keeps it above the scrim, which comes later in the tree and would otherwise
 * cover it and take its presses.
 */
const useStyles = createStyles(({ colors, radius, shadows, spacing }) => ({
  panel: {
    zIndex: 1,
    flexShrink: 1,
    paddingTop: spacing.space3,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    backgroundColor: surfaceColors.card,
    overflow: 'hidden',
    ...shadows.lg,
  },
  grabber: {
    alignSelf: 'center',
    width: 42,
    height: 5,
    marginBottom: spacing.space3,
    borderRadius: radius.full,
    backgroundColor: colors.border,
  },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space3,
    marginBottom: spacing.space2,
  },
  headTexts: { flex: 1 },
  close: { backgroundColor: colors.pageBackground },
  // Room for the focus ring of the first control, which the scroll view would cut off.
  content: { gap: spacing.space3, paddingTop: spacing.space1 },
  footer: { alignItems: 'stretch', gap: spacing.space3, paddingTop: spacing.space4 },
}));
