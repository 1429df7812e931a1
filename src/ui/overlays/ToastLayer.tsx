import { createContext, type ReactNode, useContext, useEffect, useId } from 'react';
import { KeyboardAvoidingView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AboveBar } from './AboveBar';

interface ToastStage {
  /** The app's toast as it is drawn; most of the time there is none. */
  toast: ReactNode;
  /** The windows that lie over the page, the topmost last. */
  windows: readonly string[];
  openWindow: (id: string) => () => void;
}

/** What the toast's provider shares with the windows, which would hide a toast on the page. */
export const ToastStageContext = createContext<ToastStage>({
  toast: null,
  windows: [],
  openWindow: () => () => undefined,
});

/** Where a toast stands in a page or a window: near the bottom, above keyboard and bars. */
export function ToastLayer({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <KeyboardAvoidingView behavior="padding" style={[styles.layer, { bottom }]}>
      {children ? <AboveBar>{children}</AboveBar> : null}
    </KeyboardAvoidingView>
  );
}

/** Stands in an open window, over its content: the topmost one shows the toast. */
export function WindowToastLayer() {
  const id = useId();
  const { toast, windows, openWindow } = useContext(ToastStageContext);
  useEffect(() => openWindow(id), [openWindow, id]);
  return <ToastLayer>{windows.at(-1) === id ? toast : null}</ToastLayer>;
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingHorizontal: 16,
    pointerEvents: 'none',
  },
});
