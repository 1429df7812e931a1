import { AccessibilityInfo, type HostInstance, type ScrollView, type View } from 'react-native';

const MARGIN = 16;

/** Moves the screen reader's focus to the view. */
export function moveFocusTo(view: View): void {
  AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}

/**
 * Returns how long something must be shown that can be pressed only for this time. In the system's
 * settings, people can ask for more.
 */
export const timeToPress = (milliseconds: number): Promise<number> =>
  AccessibilityInfo.getRecommendedTimeoutMillis(milliseconds);

/** Scrolls only as far as needed to show the view. */
export function scrollIntoView(
  view: View | HostInstance,
  scroller: ScrollView,
  animated: boolean,
): void {
  const frame = scroller.getNativeScrollRef();
  if (!frame) return;
  frame.measureInWindow((_left, frameTop, _frameWidth, frameHeight) => {
    view.measureInWindow((_x, top, _width, height) => {
      const above = top - MARGIN - frameTop;
      const below = top + height + MARGIN - frameTop - frameHeight;
      if (above >= 0 && below <= 0) return;
      // `measureLayout` ignores scrolling, so this is the view's position within the content.
      view.measureLayout(frame, (_contentX, contentY) => {
        const offset = contentY - (top - frameTop);
        scroller.scrollTo({ y: offset + Math.min(above, below), animated });
      });
    });
  });
}
