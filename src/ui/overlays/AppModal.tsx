import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Modal, type ModalProps, Platform, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { useReducedMotion } from '@/platform/reducedMotion';

import { phoneColumn } from '../layout/phoneColumn';
import { usePageInFront } from '../layout/usePageInFront';
import { WindowToastLayer } from './ToastLayer';

interface AppModalProps extends ModalProps {
  /** Keeps the content above the system's bottom bar. */
  protectBottomInset?: boolean | undefined;
}

function useDismissal(mounted: boolean, onDismiss: (() => void) | undefined): void {
  const wasMounted = useRef(mounted);
  const notify = useEffectEvent(() => onDismiss?.());
  useEffect(() => {
    if (wasMounted.current && !mounted) notify();
    wasMounted.current = mounted;
  }, [mounted]);
}

/**
 * The platform's modal, tied to its page: it is hidden while another page covers that one, and
 * returns with it. Its content is unmounted meanwhile, so state that must survive belongs outside.
 */
export function AppModal({
  animationType = 'none',
  protectBottomInset = false,
  transparent = false,
  visible: wanted = true,
  onDismiss,
  children,
  ...modal
}: AppModalProps) {
  const reducedMotion = useReducedMotion();
  const visible = usePageInFront() && wanted;
  // In a browser modals are stacked in the order in which they were mounted, so each one is mounted
  // when it opens and unmounted after it has disappeared.
  const [mounted, setMounted] = useState(visible);
  if (visible && !mounted) setMounted(true);
  // On Android a modal disappears at once and `onDismiss` is never called.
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
      // An opaque modal would also cover the area around the column, in white.
      transparent={transparent || Platform.OS === 'web'}
      visible={visible}
    >
      {Platform.OS === 'web' ? <View style={phoneColumn.column}>{content}</View> : content}
    </Modal>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
