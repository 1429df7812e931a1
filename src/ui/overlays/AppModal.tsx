import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Modal, type ModalProps, Platform, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { useReducedMotion } from '@/platform/reducedMotion';

import { phoneColumn } from '../layout/phoneColumn';
import { usePageInFront } from '../layout/usePageInFront';
import { WindowToastLayer } from './ToastLayer';

interface AppModalProps extends ModalProps {
  /** Lays the content out above the system's bottom bar. */
  protectBottomInset?: boolean | undefined;
}

function useDismissal(mounted: boolean, onDismiss: (() => void) | undefined): void {
  const wasMounted = useRef(mounted);
  const tell = useEffectEvent(() => onDismiss?.());
  useEffect(() => {
    if (wasMounted.current && !mounted) tell();
    wasMounted.current = mounted;
  }, [mounted]);
}

/**
 * The platform's modal window. It belongs to its page: while another page covers that one, the window
 * is gone, and it returns with its page. What must outlast that belongs outside the window's content.
 */
export function AppModal({
  animationType = 'none',
  protectBottomInset = false,
  visible: wanted = true,
  onDismiss,
  children,
  ...modal
}: AppModalProps) {
  const reducedMotion = useReducedMotion();
  const visible = usePageInFront() && wanted;
  // In a browser windows lie in the order of their mounting, so that each is mounted anew when it
  // opens, and stays until it has left the screen.
  const [mounted, setMounted] = useState(visible);
  if (visible && !mounted) setMounted(true);
  // Android takes a window away at once, and never tells of it.
  if (!visible && mounted && Platform.OS === 'android') setMounted(false);
  useDismissal(mounted || wanted, onDismiss);
  if (!mounted) return null;

  const content = (
    <>
      {protectBottomInset ? (
        <SafeAreaView edges={['bottom']} style={styles.fill}>
          {children}
        </SafeAreaView>
      ) : (
        children
      )}
      {visible ? <WindowToastLayer /> : null}
    </>
  );
  return (
    <Modal
      navigationBarTranslucent
      statusBarTranslucent
      {...modal}
      animationType={reducedMotion ? 'none' : animationType}
      onDismiss={() => setMounted(false)}
      visible={visible}
    >
      {Platform.OS === 'web' ? <View style={phoneColumn.column}>{content}</View> : content}
    </Modal>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
