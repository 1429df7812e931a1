import {
  Children,
  cloneElement,
  Fragment,
  isValidElement,
  type ReactNode,
  type Ref,
  useImperativeHandle,
  useRef,
} from 'react';
import {
  Animated,
  KeyboardAvoidingView,
  Pressable,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { useSafeAreaFrame, useSafeAreaInsets } from 'react-native-safe-area-context';

import type { IconName } from '../content/Icon';
import { AppButton } from '../controls/AppButton';
import { createStyles } from '../createStyles';
import { FootBar } from '../layout/FootBar';
import { FormScrollContext } from '../layout/reveal';
import { type BottomSheetHandle, useFieldAboveKeyboard } from '../layout/useFieldAboveKeyboard';
import { KEYBOARD_SCROLLING } from '../lists/keyboardScrolling';
import { useRise } from '../motion/useRise';
import { surfaceColors, type Tone } from '../theme';
import { AppModal } from './AppModal';
import { BottomSheetHead } from './BottomSheetHead';
import { getBottomSheetLayout } from './bottomSheetLayout';

interface BottomSheetProps {
  ref?: Ref<BottomSheetHandle> | undefined;
  visible: boolean;
  /** Called by the system's back action, the backdrop and the close button. */
  onClose: () => void;
  /** The label of the backdrop and the close button for screen readers. */
  closeLabel: string;
  /** Shown before the title. */
  icon?: IconName | undefined;
  /** The tone of the icon. */
  tone?: Tone | undefined;
  title?: string | undefined;
  /** The label of a sheet whose title is part of its body. */
  'aria-label'?: string | undefined;
  subtitle?: string | undefined;
  closeButton?: boolean | undefined;
  dismissOnScrim?: boolean | undefined;
  /** The maximum height of the sheet as a share of the screen's height. */
  maxHeightShare?: number | undefined;
  /** Set it to false for a body that scrolls by itself, such as a list. */
  scroll?: boolean | undefined;
  children?: ReactNode;
  /** Shown below the body without scrolling. Buttons in a row share its width. */
  footer?: ReactNode;
  footerDirection?: 'row' | 'column' | 'responsive' | undefined;
}

/**
 * Returns the footer's children, unwrapping a fragment. `toArray` gives them keys that stay the
 * same when others appear.
 */
function footerItems(footer: ReactNode): ReactNode[] {
  const isFragment = isValidElement<{ children?: ReactNode }>(footer) && footer.type === Fragment;
  return Children.toArray(isFragment ? footer.props.children : footer);
}

/** Makes buttons side by side equally high, even if one label takes two lines. */
function fillHeight(item: ReactNode): ReactNode {
  const isButton = isValidElement<{ style?: unknown }>(item) && item.type === AppButton;
  return isButton ? cloneElement(item, { style: item.props.style ?? { flexGrow: 1 } }) : item;
}

/** The container of every sheet that slides up from the bottom of the screen. */
export function BottomSheet({
  ref,
  visible,
  onClose,
  closeLabel,
  icon,
  tone,
  title,
  'aria-label': name = title,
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
  const { width, height } = useSafeAreaFrame();
  const { fontScale } = useWindowDimensions();
  const { top: safeTop, bottom: safeBottom } = useSafeAreaInsets();
  const layout = getBottomSheetLayout({ width, height, fontScale, safeTop, safeBottom });

  const body = useRef<ScrollView>(null);
  const { handle, reveal } = useFieldAboveKeyboard(body, visible);
  useImperativeHandle(ref, () => handle, [handle]);
  const offset = useRise(visible, height / 2);

  const sides = { paddingHorizontal: layout.horizontalPadding };
  const bodyPadding = { ...sides, paddingBottom: footer ? 8 : layout.bottomClearance };
  const footerInColumn =
    footerDirection === 'column' || (footerDirection === 'responsive' && layout.stackFooter);

  return (
    <AppModal
      animationType="fade"
      aria-label={name}
      onRequestClose={onClose}
      transparent
      visible={visible}
    >
      <KeyboardAvoidingView behavior="height" style={styles.fill}>
        <View style={[styles.root, { paddingTop: layout.topClearance }]}>
          {/*
           * The panel comes before the backdrop, so that the keyboard and screen readers reach it
           * first.
           */}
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
              <View style={sides}>
                <BottomSheetHead
                  closeLabel={closeLabel}
                  icon={icon}
                  onClose={closeButton ? onClose : undefined}
                  subtitle={subtitle}
                  title={title}
                  tone={tone}
                />
              </View>
            ) : null}
            {scroll ? (
              <ScrollView
                {...KEYBOARD_SCROLLING}
                ref={body}
                contentContainerStyle={[styles.content, bodyPadding]}
                keyboardDismissMode="on-drag"
                keyboardShouldPersistTaps="handled"
                onContentSizeChange={reveal}
                onLayout={reveal}
                showsVerticalScrollIndicator={false}
                style={styles.body}
              >
                <FormScrollContext.Provider value={body}>{children}</FormScrollContext.Provider>
              </ScrollView>
            ) : (
              <View style={[styles.body, bodyPadding]}>{children}</View>
            )}
            {footer ? (
              <FootBar
                style={[
                  styles.footer,
                  sides,
                  {
                    flexDirection: footerInColumn ? 'column' : 'row',
                    paddingBottom: layout.bottomClearance,
                  },
                ]}
              >
                {footerItems(footer).map((item, index) => (
                  <View
                    key={isValidElement(item) ? item.key : index}
                    style={!footerInColumn && styles.cell}
                  >
                    {footerInColumn ? item : fillHeight(item)}
                  </View>
                ))}
              </FootBar>
            ) : null}
          </Animated.View>
          <Pressable
            aria-label={closeLabel}
            onPress={dismissOnScrim ? onClose : undefined}
            role="button"
            style={styles.scrim}
          />
        </View>
      </KeyboardAvoidingView>
    </AppModal>
  );
}

const useStyles = createStyles(({ colors, radius, shadows, spacing }) => ({
  fill: { flex: 1 },
  root: { flex: 1, justifyContent: 'flex-end' },
  scrim: { ...StyleSheet.absoluteFill, backgroundColor: surfaceColors.scrim },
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
  body: { flexGrow: 0, flexShrink: 1 },
  // Leaves space for the focus ring of the first control, which the scroll view would cut off.
  content: { gap: spacing.space3, paddingTop: spacing.space1 },
  footer: { alignItems: 'stretch', gap: spacing.space3, paddingTop: spacing.space4 },
  cell: { flexGrow: 1, flexBasis: 0 },
}));
