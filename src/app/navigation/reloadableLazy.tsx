import { type ComponentType, createElement, lazy } from 'react';

/** The code of a page did not arrive, as in a browser without a connection. */
export class PageLoadError extends Error {}

let retryGeneration = 0;

/** Makes every screen whose code did not load try again the next time that it is drawn. */
export function prepareMobileLazyRetry(): void {
  retryGeneration += 1;
}

export type ReloadableLazy<Props> = ComponentType<Props> & {
  /** Loads the code ahead of the first drawing, which need not wait then. Never fails. */
  prepare: () => Promise<void>;
};

/**
 * A screen whose code is loaded when it is first drawn. A load that failed stays failed until the
 * next retry generation; a screen that was loaded stays the same, and keeps its state.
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
