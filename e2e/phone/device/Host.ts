import type { BuiltApp } from './builtApp';
import type { Display, Yoga } from './layout';
import type { View } from './View';

/** Expo's modules and React Native's are registered apart, and the same name can exist in both. */
export type ModuleKind = 'expo' | 'reactNative';

export interface ViewEvents {
  /** A view is on the screen for the first time. */
  viewAdded: [view: View];
  viewResized: [view: View];
  viewRemoved: [view: View];
  /** The app calls a method of a native view, such as `scrollTo`. */
  command: [view: View, name: string, args: unknown[]];
}

/**
 * What the app's process may use of the phone. `Device` implements it, and starts the process; the
 * process knows only this interface, so that the two do not import each other.
 */
export interface Host {
  readonly locale: string;
  readonly display: Display;
  readonly yoga: Yoga;
  readonly build: BuiltApp;
  readonly isInFront: boolean;
  /** Each entry fails the test at its end, unless the test expects it. */
  readonly problems: string[];
  /** The app's work since the test began. */
  readonly counts: {
    modulesRun: number[];
    viewsMade: number;
    commits: number;
    blockingCalls: string[];
  };
  readonly expoViews: ReadonlyMap<string, object>;
  readonly now: () => number;
  emit<Name extends keyof ViewEvents>(name: Name, ...args: ViewEvents[Name]): boolean;
}
