import { EventEmitter } from 'node:events';

import { AppProcess } from './AppProcess';
import type { ModuleKind } from './bridge';
import { type BuiltApp, builtApp } from './builtApp';
import type { Realm } from './engine';
import type { Display, Yoga } from './layout';
import { Network } from './Network';
import type { View } from './View';

/** Makes a module's members, once for each process. */
type Play = (app: AppProcess) => object;

interface DeviceEvents {
  /** A new process is about to load the app. */
  process: [app: AppProcess];
  /** The app has come to the front, or left it. */
  front: [isInFront: boolean];
  /** A link has reached the open window. */
  link: [url: string];
  /** A view is on the screen for the first time. */
  viewAdded: [view: View];
  viewResized: [view: View];
  viewRemoved: [view: View];
  /** The app asks something of a view, such as `scrollTo`. */
  command: [view: View, name: string, given: unknown[]];
}

export interface DeviceSettings {
  backendPort: number;
  locale: string;
  display: Display;
  yoga: Yoga;
  /** The folder of another build than the one that the tests run. */
  build?: string;
}

interface Surfaces {
  RN$AppRegistry: { runApplication(name: string, parameters: object): void };
  RN$stopSurface(rootTag: number): void;
}

/** The phone: all that outlives a process of the app, and what the stand-ins plug into. */
export class Device extends EventEmitter<DeviceEvents> {
  readonly locale: string;
  readonly display: Display;
  readonly yoga: Yoga;
  readonly build: BuiltApp;
  readonly network: Network;
  /** Whatever stands here at the end fails the test. */
  readonly problems: string[] = [];
  /** The app's work since the test began. */
  readonly counts = {
    modulesRun: [] as number[],
    viewsMade: 0,
    commits: 0,
    blockingCalls: [] as string[],
  };
  /** By their `file://` addresses. */
  readonly files = new Map<string, { bytes: Buffer; modifiedAt: number }>();
  readonly modules: Record<ModuleKind, Map<string, Play | null>> = {
    expo: new Map(),
    reactNative: new Map(),
  };
  readonly expoViews = new Map<string, object>();
  /** The running process, if any. */
  app: AppProcess | undefined;
  isInFront = false;
  /** The link that the present window was opened with. */
  launchLink: string | null = null;
  private rootTag: number | undefined;
  private windows = 0;
  private skippedMs = 0;

  constructor({ backendPort, locale, display, yoga, build }: DeviceSettings) {
    super();
    this.setMaxListeners(0);
    this.locale = locale;
    this.display = display;
    this.yoga = yoga;
    this.build = builtApp(build);
    this.network = new Network(backendPort, this.problems);
  }

  readonly now = () => Date.now() + this.skippedMs;

  expoModule(name: string, play: Play): void {
    this.modules.expo.set(name, play);
  }

  reactNativeModule(name: string, play: Play): void {
    this.modules.reactNative.set(name, play);
  }

  /** Names modules that the libraries look for, and that a release does not have. */
  lacks(kind: ModuleKind, ...names: string[]): void {
    for (const name of names) this.modules[kind].set(name, null);
  }

  /** Names the properties that the view of one of Expo's modules takes. */
  expoView(module: string, properties: string[]): void {
    const validAttributes = Object.fromEntries(properties.map((name) => [name, true]));
    this.expoViews.set(module, { validAttributes, directEventTypes: {} });
  }

  writeFile(uri: string, bytes: Buffer): void {
    this.files.set(uri, { bytes, modifiedAt: this.now() });
  }

  get hasWindow(): boolean {
    return this.rootTag !== undefined;
  }

  /** Opens the app's window, in a new process unless one is left. */
  openWindow(link: string | null): void {
    this.launchLink = link;
    this.setInFront(true);
    if (!this.app) {
      this.app = new AppProcess(this);
      this.emit('process', this.app);
      this.app.load();
    }
    const rootTag = (this.rootTag = 1 + 10 * this.windows++);
    const parameters = this.app.copy({ rootTag, initialProps: {}, fabric: true });
    this.withSurfaces(({ RN$AppRegistry }) => RN$AppRegistry.runApplication('main', parameters));
  }

  closeWindow(): void {
    const { rootTag } = this;
    this.setInFront(false);
    this.rootTag = undefined;
    if (rootTag) this.withSurfaces(({ RN$stopSurface }) => RN$stopSurface(rootTag));
  }

  killProcess(): void {
    this.app?.kill();
    this.app = this.rootTag = undefined;
    this.setInFront(false);
  }

  setInFront(isInFront: boolean): void {
    if (isInFront === this.isInFront) return;
    this.isInFront = isInFront;
    this.emit('front', isInFront);
    this.app?.timers.catchUp();
  }

  /** Shows something of the system or of another app, such as a picker, over the app. */
  async cover<Result>(visit: () => Result | Promise<Result>): Promise<Result> {
    this.setInFront(false);
    try {
      await new Promise(setImmediate);
      return await visit();
    } finally {
      // Android hands over the result first, and then resumes the window.
      setImmediate(() => this.setInFront(this.hasWindow));
    }
  }

  skipTime(ms: number): void {
    this.skippedMs += ms;
    this.app?.timers.catchUp();
  }

  private withSurfaces(work: (surfaces: Surfaces) => void): void {
    const { app } = this;
    app?.callBack(() => work(app.realm as Realm & Surfaces));
  }
}
