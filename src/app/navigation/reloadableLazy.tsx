import { type ComponentType, createElement, lazy } from 'react';

/** The code of a page could not be loaded, for example in a browser that is offline. */
export class PageLoadError extends Error {}

let retryGeneration = 0;

/** Lets every screen whose code could not be loaded try again when it is next rendered. */
export function prepareMobileLazyRetry(): void {
  retryGeneration += 1;
}

export type ReloadableLazy<Props> = ComponentType<Props> & {
  /** Loads the code before the first render. Never rejects. */
  prepare: () => Promise<void>;
};

/**
 * Creates a screen whose code is loaded when it is first rendered. After a failure it tries again
 * only after `prepareMobileLazyRetry`. Screens that have loaded are not affected and keep their
 * state.
 */
export function createReloadableLazy<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): ReloadableLazy<Props> {
  let screen: ComponentType<Props> | undefined;
  let failedIn = Infinity;

  async function loadModule() {
    try {
      return { default: await load() };
    } catch (cause) {
      failedIn = retryGeneration;
      throw new PageLoadError('The code of a page could not be loaded.', { cause });
    }
  }
  function ReloadableLazyRoute(props: Props) {
    if (!screen || failedIn < retryGeneration) {
      failedIn = Infinity;
      screen = lazy(loadModule);
    }
    return createElement(screen, props);
  }
  async function prepare() {
    const loaded = await load().catch(() => undefined);
    if (!loaded || (screen && failedIn === Infinity)) return;
    failedIn = Infinity;
    screen = loaded;
  }
  return Object.assign(ReloadableLazyRoute, { prepare });
}
