import { randomUUID } from 'node:crypto';
import { types } from 'node:util';

import { type ModuleKind, nativeModule } from './bridge';
import type { Device } from './Device';
import { createEngine, type Realm } from './engine';
import { SharedObject } from './SharedObject';
import { FRAME_MS, Timers } from './Timers';
import { ViewTree } from './ViewTree';

type Work = (...given: unknown[]) => unknown;

const ERROR_LEVEL = 3;

/** One run of the app's JavaScript, and all ways in and out of it. */
export class AppProcess {
  readonly realm: Realm;
  readonly timers: Timers;
  readonly views = new ViewTree(this);
  private readonly ending = new AbortController();
  /** Aborted when the process is killed. */
  readonly ended = this.ending.signal;
  private readonly callable = new Map<string, () => Record<string, Work>>();
  private readonly modules = new Map<string, object>();

  constructor(readonly device: Device) {
    this.realm = createEngine(device.locale, device.now);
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

  /** Runs code of the app; what that throws is an uncaught error. */
  run(work: () => unknown): void {
    if (this.ended.aborted) return;
    try {
      work();
    } catch (error) {
      this.device.problems.push(`Uncaught: ${types.isNativeError(error) ? error.stack : error}`);
    }
  }

  /** Calls a function of the app in a later turn. */
  callBack<Given extends unknown[]>(callback: (...given: Given) => unknown, ...given: Given): void {
    setImmediate(() => this.run(() => callback(...this.copy(given))));
  }

  /** The app's promise of work that native code does in a later turn. */
  later(work: () => unknown): Promise<unknown> {
    return new this.realm.Promise((resolve, reject) => {
      this.callBack(() =>
        Promise.resolve(work()).then(
          (result) => this.run(() => resolve(this.copy(result))),
          (error) => this.run(() => reject(this.copy(error))),
        ),
      );
    });
  }

  /** Sends an event of one of React Native's modules. */
  emit(name: string, event?: unknown): void {
    this.callBack(() => {
      this.callable.get('RCTDeviceEventEmitter')?.().emit?.(name, this.copy(event));
    });
  }

  /** Sends an event of one of Expo's modules, or of an object that it shares. */
  emitFrom(source: string | SharedObject, name: string, event?: unknown): void {
    const emitter = typeof source === 'string' ? this.module('expo', source) : source;
    if (emitter instanceof SharedObject) this.callBack(() => emitter.emit(name, this.copy(event)));
  }

  /** The same data, made of the app's own arrays, records and errors. */
  copy<Value>(value: Value): Value;
  copy(value: unknown): unknown {
    const { realm } = this;
    if (value instanceof Array) return realm.Array.from(value, (item) => this.copy(item));
    if (value instanceof Uint8Array) return new realm.Uint8Array(value);
    if (value instanceof ArrayBuffer) return new realm.Uint8Array(new Uint8Array(value)).buffer;
    if (value instanceof Error) return Object.assign(new realm.Error(value.message), value);
    if (!value || Object.getPrototypeOf(value) !== Object.prototype) return value;
    return realm.Object.fromEntries(Object.entries(value).map(([key, v]) => [key, this.copy(v)]));
  }

  private module(kind: ModuleKind, name: string): object | undefined {
    const play = this.device.modules[kind].get(name);
    if (play === null) return undefined;
    const key = `${kind} ${name}`;
    const module = this.modules.get(key) ?? nativeModule(this, kind, name, play?.(this) ?? {});
    this.modules.set(key, module);
    return module;
  }

  private timerGlobals() {
    const { timers, device } = this;
    const startedAt = device.now();
    const sinceStart = () => device.now() - startedAt;
    const timer =
      (repeats: boolean) =>
      (work: Work, ms?: number, ...given: unknown[]) =>
        timers.add(() => this.run(() => work(...given)), Number(ms) || 0, repeats);
    return {
      nativePerformanceNow: sinceStart,
      setTimeout: timer(false),
      setInterval: timer(true),
      requestAnimationFrame: (work: Work) => timer(false)(() => work(sinceStart()), FRAME_MS),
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
    let define: Work | undefined;
    const counting = (factory: Work, id: number, ...rest: unknown[]) => {
      const counted: Work = (...given) => {
        this.device.counts.modulesRun.push(id);
        return factory(...given);
      };
      return define?.(counted, id, ...rest);
    };
    Object.defineProperty(this.realm, '__d', {
      get: () => define && counting,
      set: (own) => (define = own),
    });
  }
}
