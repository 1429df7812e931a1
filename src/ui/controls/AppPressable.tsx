import type { Ref } from 'react';
import {
  type Insets,
  Platform,
  Pressable,
  type PressableProps,
  type PressableStateCallbackType,
  StyleSheet,
  View,
} from 'react-native';

/** The minimum height of everything that can be pressed. */
export const TOUCH_TARGET = 44;

export interface AppPressableProps extends Omit<
  PressableProps,
  // Browsers ignore these properties; `role` and the `aria-` ones work everywhere.
  'accessibilityRole' | 'accessibilityState' | 'hitSlop'
> {
  ref?: Ref<View> | undefined;
  /**
   * How far the touch area extends beyond the visible surface. Without it the surface is at least
   * 44 high; with it the surface keeps its own height, so the sum should be 44.
   */
  hitSlop?: number | Insets | undefined;
}

function outset(slop: number | Insets) {
  if (typeof slop === 'number') return { top: -slop, bottom: -slop, left: -slop, right: -slop };
  const { top = 0, bottom = 0, left = 0, right = 0 } = slop;
  return { top: -top, bottom: -bottom, left: -left, right: -right };
}

interface BrowserKeyEvent {
  key: string;
  currentTarget: { click: () => void };
  preventDefault: () => void;
}

/**
 * In a browser the space bar presses only buttons, and scrolls the page for other roles such as
 * radios and switches.
 */
const spaceBar = {
  onKeyDown: (event: BrowserKeyEvent) => {
    if (event.key !== ' ') return;
    event.preventDefault();
    event.currentTarget.click();
  },
};

/** HTML has no selected buttons; a toggled one is `aria-pressed`. */
const buttonState = (selected: boolean | undefined) => ({
  'aria-selected': undefined,
  'aria-pressed': selected,
});

/**
 * Any surface that can be pressed; a button unless `role` says otherwise. One that contains other
 * buttons, such as a card, must be a `link`, because HTML does not allow a button inside a button.
 */
export function AppPressable({
  role = 'button',
  hitSlop,
  style,
  children,
  ...pressable
}: AppPressableProps) {
  // Browsers have no hit slop, so an invisible child extends the touch area.
  const touchArea =
    Platform.OS === 'web' && hitSlop !== undefined ? (
      <View style={[styles.touchArea, outset(hitSlop)]} />
    ) : null;
  return (
    <Pressable
      {...(Platform.OS === 'web' && role !== 'button' && role !== 'link' && spaceBar)}
      {...pressable}
      {...(Platform.OS === 'web' && role === 'button' && buttonState(pressable['aria-selected']))}
      role={role}
      hitSlop={hitSlop}
      style={(state) => [
        hitSlop === undefined && styles.target,
        Boolean(pressable.disabled) && styles.disabled,
        state.pressed && styles.pressed,
        typeof style === 'function' ? style(state) : style,
      ]}
    >
      {(state: PressableStateCallbackType) => (
        <>
          {touchArea}
          {typeof children === 'function' ? children(state) : children}
        </>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  target: { minHeight: TOUCH_TARGET, justifyContent: 'center' },
  disabled: { opacity: 0.45 },
  pressed: { opacity: 0.85 },
  touchArea: { position: 'absolute' },
});
