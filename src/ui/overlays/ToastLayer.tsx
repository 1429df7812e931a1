import { createContext, type ReactNode, useContext, useEffect, useId } from 'react';
import { KeyboardAvoidingView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AboveBar } from './AboveBar';

interface ToastStage {
  /** The rendered toast, if there is one. */
  toast: ReactNode;
  /** The ids of the open modals, the topmost last. */
  windows: readonly string[];
  openWindow: (id: string) => () => void;
}

/** Lets open modals show the toast, because they would cover one on the page. */
export const ToastStageContext = createContext<ToastStage>({
  toast: null,
  windows: [],
  openWindow: () => () => undefined,
});

/** Positions a toast near the bottom of a page or modal, above the keyboard and bars. */
export function ToastLayer({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <KeyboardAvoidingView behavior="padding" style={[styles.layer, { bottom }]}>
      {children ? <AboveBar>{children}</AboveBar> : null}
    </KeyboardAvoidingView>
  );
}

/** Shows the toast over the content of an open modal, if it is the topmost one. */
export function WindowToastLayer() {
  const id = useId();
  const { toast, windows, openWindow } = useContext(ToastStageContext);
  useEffect(() => openWindow(id), [openWindow, id]);
  return <ToastLayer>{windows.at(-1) === id ? toast : null}</ToastLayer>;
}

const styles = StyleSheet.create({
  // Only as high as its toast, because a cover over the page would hide the texts' contrast from
  // accessibility checks.
  layer: {
    position: 'absolute',
    right: 0,
    left: 0,
    alignItems: 'center',
    paddingHorizontal: 16,
    pointerEvents: 'box-none',
  },
});
