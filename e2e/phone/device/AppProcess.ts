import { randomUUID } from 'node:crypto';

import { nativeModule } from './bridge';
import type { Host, ModuleKind } from './Host';
import { JsRuntime } from './JsRuntime';
import { SharedObject } from './SharedObject';
import { FRAME_MS, Timers } from './Timers';
import { ViewTree } from './ViewTree';

type Callback = (...args: unknown[]) => unknown;

/** Makes the fake of a native module, once for each process. */
export type ModuleFactory = (app: AppProcess) => object;

/** By kind and name; null stands for a module that the phone does not have. */
export type ModuleFactories = Record<ModuleKind, Map<string, ModuleFactory | null>>;

const ERROR_LEVEL = 3;

/** A running process of the app, with everything that React Native expects from its native half. */
export class AppProcess extends JsRuntime {
  readonly timers: Timers;
  readonly views = new ViewTree(this);
  private readonly callable = new Map<string, () => Record<string, Callback>>();
  private readonly modules = new Map<string, object>();

  constructor(
    device: Host,
    private readonly factories: ModuleFactories,
  ) {
    super(device);
    this.timers = new Timers(device.now, () => !device.isInFront);
    Object.assign(this.realm, this.timerGlobals(), this.nativeGlobals());
    this.countModules();
  }

  load(): void {
    this.device.build.script.runInContext(this.realm);
  }

  kill(): void {
    this.ending.abort();
    this.timers.clearAll();
  }

  /** Sends an event of one of React Native's modules. */
  emit(name: string, event?: unknown): void {
    this.callBack(() => {
      this.callable.get('RCTDeviceEventEmitter')?.().emit?.(name, this.copy(event));
    });
  }

  /** Sends an event of one of Expo's modules, or of an object that such a module shares. */
  emitFrom(source: string | SharedObject, name: string, event?: unknown): void {
    const emitter = typeof source === 'string' ? this.module('expo', source) : source;
    if (emitter instanceof SharedObject) this.callBack(() => emitter.emit(name, this.copy(event)));
  }

  private module(kind: ModuleKind, name: string): object | undefined {
    const factory = this.factories[kind].get(name);
    if (factory === null) return undefined;
    const key = `${kind} ${name}`;
    const module = this.modules.get(key) ?? nativeModule(this, kind, name, factory?.(this) ?? {});
    this.modules.set(key, module);
    return module;
  }

  private timerGlobals() {
    const { timers, device } = this;
    const startedAt = device.now();
    const sinceStart = () => device.now() - startedAt;
    const timer =
      (repeats: boolean) =>
      (work: Callback, ms?: number, ...args: unknown[]) =>
        timers.add(() => this.run(() => work(...args)), Number(ms) || 0, repeats);
    return {
      nativePerformanceNow: sinceStart,
      setTimeout: timer(false),
      setInterval: timer(true),
      requestAnimationFrame: (work: Callback) => timer(false)(() => work(sinceStart()), FRAME_MS),
      clearTimeout: timers.clear,
      clearInterval: timers.clear,
      cancelAnimationFrame: timers.clear,
    };
  }

  private nativeGlobals() {
    const modulesOf = (kind: ModuleKind) =>
      new Proxy({}, { get: (_, name) => this.module(kind, String(name)) });
    return {
      RN$Bridgeless: true,
      RN$registerCallableModule: this.callable.set.bind(this.callable),
      __nativeComponentRegistry__hasComponent: () => true,
      nativeFabricUIManager: this.views.manager,
      nativeLoggingHook: (text: string, level: number) => {
        if (level >= ERROR_LEVEL) this.device.problems.push(`Console: ${text}`);
      },
      nativeModuleProxy: modulesOf('reactNative'),
      expo: {
        modules: modulesOf('expo'),
        EventEmitter: SharedObject,
        NativeModule: SharedObject,
        SharedObject,
        SharedRef: SharedObject,
        getViewConfig: (module: string) => this.device.expoViews.get(module),
        uuidv4: randomUUID,
      },
    };
  }

  /** The bundle defines each module through `__d`, and runs it when it is first used. */
  private countModules(): void {
    let define: Callback | undefined;
    const defineCounted = (factory: Callback, id: number, ...rest: unknown[]) => {
      const countedFactory: Callback = (...args) => {
        this.device.counts.modulesRun.push(id);
        return factory(...args);
      };
      return define?.(countedFactory, id, ...rest);
    };
    Object.defineProperty(this.realm, '__d', {
      get: () => define && defineCounted,
      set: (own) => (define = own),
    });
  }
}
