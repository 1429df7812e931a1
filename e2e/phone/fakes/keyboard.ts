import type { Device } from '../device/Device';
import { scrollIntoView, scrolls } from '../device/scrolling';
import type { View } from '../device/View';

const HEIGHT = 290;

/** Text fields and the keyboard, which covers part of the window and does not resize it. */
export function keyboard(device: Device) {
  const { width, height, navigationBar } = device.display;
  let focused: View | undefined;
  let isUp = false;
  /** The top edge of the keyboard or, while that is closed, of the navigation bar. */
  const top = () => height - navigationBar - (isUp ? HEIGHT : 0);

  function setUp(wanted: boolean): void {
    if (wanted === isUp) return;
    isUp = wanted;
    const place = isUp ? { screenY: top(), height: HEIGHT } : { screenY: height, height: 0 };
    device.app?.emit(isUp ? 'keyboardDidShow' : 'keyboardDidHide', {
      duration: 0,
      easing: 'keyboard',
      endCoordinates: { screenX: 0, width, ...place },
    });
  }

  function focus(field: View | undefined): void {
    if (field !== focused) {
      focused?.send('topBlur');
      focused?.send('topEndEditing', { text: focused.props.text });
      field?.send('topFocus');
      focused = field;
    }
    setUp(field !== undefined);
  }

  device.on('command', (view, name) => {
    if (view.type !== 'AndroidTextInput') return;
    if (name === 'focus') focus(view);
    if (name === 'blur' && view === focused) focus(undefined);
  });
  device.on('viewAdded', (view) => {
    if (view.type === 'AndroidTextInput' && view.props.autoFocus) focus(view);
    // A new window or page takes the focus away from the field.
    else if (view.isWindow || view.type === 'RNSScreen') focus(undefined);
  });
  device.on('viewRemoved', (view) => view === focused && focus(undefined));
  device.on('front', () => setUp(false));
  // When Android's scroll view shrinks, it scrolls the focused field into view.
  device.on('viewResized', (view) => {
    if (scrolls(view) && focused?.ancestors.includes(view)) scrollIntoView(focused);
  });

  return {
    top,
    focus,
    isUp: () => isUp,
    hide: () => setUp(false),
    write(text: string) {
      const { maxLength = Infinity, mostRecentEventCount = 0 } = focused?.props ?? {};
      const eventCount = Number(mostRecentEventCount) + 1;
      focused?.send('topChange', { text: text.slice(0, Number(maxLength)), eventCount });
    },
    /** Presses the keyboard's submit key. */
    submit() {
      focused?.send('topSubmitEditing', { text: focused.props.text });
      if (focused?.props.submitBehavior === 'blurAndSubmit') focus(undefined);
    },
  };
}
