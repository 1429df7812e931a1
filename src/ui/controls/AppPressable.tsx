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

/** The least height of anything that is pressed. */
export const TOUCH_TARGET = 44;

export interface AppPressableProps extends Omit<
  PressableProps,
  // Browsers ignore them: `role` and the `aria-` properties work everywhere.
  'accessibilityRole' | 'accessibilityState' | 'hitSlop'
> {
  ref?: Ref<View> | undefined;
  /**
   * How far the touch area reaches beyond what is drawn. A surface without it is made at least 44
   * high; one with it keeps its own height, so that both together should come to 44.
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

/** By itself a browser's space bar presses buttons only, and scrolls on a radio or a switch. */
const spaceBar = {
  onKeyDown: (event: BrowserKeyEvent) => {
    if (event.key !== ' ') return;
    event.preventDefault();
    event.currentTarget.click();
  },
};

/** Browsers know no selected button: one that stays down is pressed. */
const stateOfButton = (selected: boolean | undefined) => ({
  'aria-selected': undefined,
  'aria-pressed': selected,
});

/**
 * Any surface that can be pressed; a button unless `role` says otherwise. One that holds further
 * buttons, such as a card, is a `link`: browsers know no button within a button.
 */
export function AppPressable({
  role = 'button',
  hitSlop,
  style,
  children,
  ...pressable
}: AppPressableProps) {
  // Browsers know no hit slop: an invisible child reaches out instead.
  const reach =
    Platform.OS === 'web' && hitSlop !== undefined ? (
      <View style={[styles.reach, outset(hitSlop)]} />
    ) : null;
  return (
    <Pressable
      {...(Platform.OS === 'web' && role !== 'button' && role !== 'link' && spaceBar)}
      {...pressable}
      {...(Platform.OS === 'web' && role === 'button' && stateOfButton(pressable['aria-selected']))}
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
          {reach}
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
  reach: { position: 'absolute' },
});
