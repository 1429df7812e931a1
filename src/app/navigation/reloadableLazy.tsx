import { type ComponentType, createElement, lazy } from 'react';

let retryGeneration = 0;

/** Makes every screen load its code again the next time that it is drawn. */
export function prepareMobileLazyRetry(): void {
  retryGeneration += 1;
}

export type ReloadableLazy<Props> = ComponentType<Props> & {
  /** Loads the code ahead of the first drawing, which need not wait then. Never fails. */
  prepare: () => Promise<void>;
};

/**
 * A screen whose code is loaded when it is first drawn. A load that failed stays failed until the
 * next retry generation.
 */
export function createReloadableLazy<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): ReloadableLazy<Props> {
  let loadedIn = -1;
  let screen: ComponentType<Props>;

  function ReloadableLazyRoute(props: Props) {
    if (loadedIn !== retryGeneration) {
      loadedIn = retryGeneration;
      screen = lazy(async () => ({ default: await load() }));
    }
    return createElement(screen, props);
  }
  async function prepare() {
    const generation = retryGeneration;
    const loaded = await load().catch(() => undefined);
    if (!loaded || loadedIn === generation) return;
    loadedIn = generation;
    screen = loaded;
  }
  return Object.assign(ReloadableLazyRoute, { prepare });
}
