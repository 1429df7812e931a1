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
  /** The first page is there, and the curtain fades away over it. */
  fades: boolean;
}

/** What the first frame shows, before anything in the app could ask for it. */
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
 * Keeps the one start-up screen over the app for everything in it that has to wait, so that the
 * picture stands still from the first frame until the first page shows through.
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

/** Gives what puts up the curtain and, with nothing, takes it down. */
export function useStartupCurtain() {
  return useContext(CurtainContext);
}

const styles = StyleSheet.create({ curtain: { zIndex: 100 } });
