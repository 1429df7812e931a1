import { type ReactNode, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
  ScrollView,
  type StyleProp,
  View,
  type ViewStyle,
} from 'react-native';

import { clamp } from '@/domain/clamp';

import { Icon } from '../content/Icon';
import { AppPressable } from '../controls/AppPressable';
import { createStyles } from '../createStyles';
import { surfaceColors } from '../theme';
import { KEYBOARD_SCROLLING } from './keyboardScrolling';

interface PagerProps {
  /** The index of the visible page. */
  page: number;
  /** Called when a swipe has ended on another page. */
  onPageChange: (page: number) => void;
  /** One child for each page; each fills the pager. */
  children: readonly ReactNode[];
  style?: StyleProp<ViewStyle>;
}

/**
 * Horizontal pages of which one is visible. They are swiped; in a browser there are also arrows for
 * the mouse.
 */
export function Pager({ page, onPageChange, children, style }: PagerProps) {
  const styles = useStyles();
  const scroll = useRef<ScrollView>(null);
  const [size, setSize] = useState({ width: 0, height: 0 });
  const { width } = size;
  const last = children.length - 1;

  const moveTo = (target: number, animated: boolean) =>
    scroll.current?.scrollTo({ x: target * width, animated });
  const reportPage = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const nearest = Math.round(nativeEvent.contentOffset.x / width);
    const target = clamp(nearest, 0, last);
    if (target !== page) onPageChange(target);
  };

  return (
    <View
      onLayout={({ nativeEvent: { layout } }) =>
        setSize({ width: layout.width, height: layout.height })
      }
      style={style}
    >
      {width > 0 ? (
        <ScrollView
          {...KEYBOARD_SCROLLING}
          ref={scroll}
          bounces={false}
          horizontal
          onContentSizeChange={() => moveTo(page, false)}
          // Browsers have no event for the end of a swipe, but report its last position.
          {...(Platform.OS === 'web'
            ? { onScroll: reportPage }
            : { onMomentumScrollEnd: reportPage })}
          pagingEnabled
          showsHorizontalScrollIndicator={false}
          style={styles.fill}
        >
          {children.map((content, index) => (
            <View key={index} style={size}>
              {content}
            </View>
          ))}
        </ScrollView>
      ) : null}
      {Platform.OS === 'web' && page > 0 ? (
        <Arrow icon="chevron-back" onPress={() => moveTo(page - 1, true)} side="left" />
      ) : null}
      {Platform.OS === 'web' && page < last ? (
        <Arrow icon="chevron-forward" onPress={() => moveTo(page + 1, true)} side="right" />
      ) : null}
    </View>
  );
}

interface ArrowProps {
  icon: 'chevron-back' | 'chevron-forward';
  side: 'left' | 'right';
  onPress: () => void;
}

/** Only for the mouse: the keyboard and screen readers reach the pages directly. */
function Arrow({ icon, side, onPress }: ArrowProps) {
  const styles = useStyles();
  return (
    <View aria-hidden style={[styles.arrowPlace, styles[side]]}>
      <AppPressable hitSlop={6} onPress={onPress} style={styles.arrow} tabIndex={-1}>
        <Icon name={icon} size={18} />
      </AppPressable>
    </View>
  );
}

const useStyles = createStyles(({ radius, shadows }) => ({
  fill: { flex: 1 },
  arrowPlace: { position: 'absolute', top: 0, bottom: 0, justifyContent: 'center' },
  left: { left: 8 },
  right: { right: 8 },
  arrow: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
    backgroundColor: surfaceColors.card,
    opacity: 0.9,
    ...shadows.md,
  },
}));
