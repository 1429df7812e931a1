import {
  createContext,
  type Dispatch,
  type ReactNode,
  useCallback,
  useContext,
  useState,
} from 'react';
import { StyleSheet } from 'react-native';

import type { Motion } from '@/ui/motion/motion';
import { MovingView } from '@/ui/motion/MovingView';

import { StartupPicture, type StartupStep } from './StartupPicture';

const FADE: Motion = {
  property: 'opacity',
  values: [1, 0],
  legMs: 320,
  pace: 'cubic-out',
  still: 0,
};

interface Curtain extends StartupStep {
  /** True once the first page is ready, while the curtain fades out. */
  fades: boolean;
}

/** Shown in the first frame, before any part of the app has asked for the curtain. */
const FIRST: Curtain = { phase: 'version', previewRole: null, fades: false };

const CurtainContext = createContext<Dispatch<Curtain | null>>(() => undefined);

function isSame(one: Curtain | null, other: Curtain | null): boolean {
  return (
    one?.phase === other?.phase &&
    one?.previewRole === other?.previewRole &&
    one?.fades === other?.fades
  );
}

/**
 * Shows a single start-up screen above the app while any part of it has to wait. That way, the
 * picture does not move or remount between the first frame and the first page.
 */
export function StartupCurtain({ children }: { children: ReactNode }) {
  const [curtain, setCurtain] = useState<Curtain | null>(FIRST);
  const show = useCallback((next: Curtain | null) => {
    setCurtain((shown) => (isSame(shown, next) ? shown : next));
  }, []);
  const remove = useCallback(() => show(null), [show]);
  return (
    <CurtainContext.Provider value={show}>
      {children}
      {curtain && (
        <MovingView
          aria-hidden={curtain.fades}
          motion={curtain.fades ? FADE : undefined}
          onEnd={remove}
          style={[StyleSheet.absoluteFill, styles.curtain]}
        >
          <StartupPicture phase={curtain.phase} previewRole={curtain.previewRole} />
        </MovingView>
      )}
    </CurtainContext.Provider>
  );
}

/** Returns a function that shows the curtain or, when called with null, removes it. */
export function useStartupCurtain() {
  return useContext(CurtainContext);
}

const styles = StyleSheet.create({ curtain: { zIndex: 100 } });
