import { EventEmitter } from 'node:events';

import { AppProcess, type ModuleFactories, type ModuleFactory } from './AppProcess';
import { type BuiltApp, builtApp } from './builtApp';
import type { Realm } from './engine';
import type { Host, ModuleKind, ViewEvents } from './Host';
import type { Display, Yoga } from './layout';
import { Network } from './Network';

interface DeviceEvents extends ViewEvents {
  /** A new process exists, and has not loaded the app yet. */
  process: [app: AppProcess];
  /** A new window opens, and has not loaded the app yet. */
  window: [];
  /** The app has moved to the foreground or the background. */
  front: [isInFront: boolean];
  /** A link has reached the open window. */
  link: [url: string];
}

export interface DeviceSettings {
  backendPort: number;
  locale: string;
  display: Display;
  yoga: Yoga;
  /** The folder of the build to run; by default, the one that the tests build. */
  build?: string;
}

interface Surfaces {
  RN$AppRegistry: { runApplication(name: string, parameters: object): void };
  RN$stopSurface(rootTag: number): void;
}

/** The simulated phone. Its state survives the app's processes, and the fakes register with it. */
export class Device extends EventEmitter<DeviceEvents> implements Host {
  readonly locale: string;
  readonly display: Display;
  readonly yoga: Yoga;
  readonly build: BuiltApp;
  readonly network: Network;
  readonly problems: string[] = [];
  readonly counts = {
    modulesRun: [] as number[],
    viewsMade: 0,
    commits: 0,
    blockingCalls: [] as string[],
  };
  /** The phone's files by their `file://` URIs. */
  readonly files = new Map<string, { bytes: Buffer; modifiedAt: number }>();
  private readonly modules: ModuleFactories = {
    expo: new Map(),
    reactNative: new Map(),
  };
  readonly expoViews = new Map<string, object>();
  /** The running process, if any. */
  app: AppProcess | undefined;
  isInFront = false;
  /** The link that opened the current window. */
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

  expoModule(name: string, factory: ModuleFactory): void {
    this.modules.expo.set(name, factory);
  }

  reactNativeModule(name: string, factory: ModuleFactory): void {
    this.modules.reactNative.set(name, factory);
  }

  /** Registers modules that the libraries look for, but that a release build does not contain. */
  lacks(kind: ModuleKind, ...names: string[]): void {
    for (const name of names) this.modules[kind].set(name, null);
  }

  /** Registers the native view of an Expo module, with the properties that it accepts. */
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

  /** The number of windows so far. What belongs to an earlier window is of no use to the current one. */
  get windowNumber(): number {
    return this.windows;
  }

  /** Opens the app's window. Starts a process unless one is still running. */
  openWindow(link: string | null): void {
    this.launchLink = link;
    this.emit('window');
    this.setInFront(true);
    if (!this.app) {
      this.app = new AppProcess(this, this.modules);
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

  /** Puts the app in the background while something covers it, such as a picker of the system. */
  async cover<Result>(work: () => Result | Promise<Result>): Promise<Result> {
    this.setInFront(false);
    try {
      await new Promise(setImmediate);
      return await work();
    } finally {
      // Android delivers the result before it resumes the window.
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
