import { type ComponentType, createElement, lazy } from 'react';

let retryGeneration = 0;

/** Makes every screen load its code again the next time that it is drawn. */
export function prepareMobileLazyRetry(): void {
  retryGeneration += 1;
}

/**
 * A screen whose code is loaded when it is first drawn. A load that failed stays failed until the
 * next retry generation.
 */
export function createReloadableLazy<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): ComponentType<Props> {
  const loadAgain = () => lazy(async () => ({ default: await load() }));
  let loadedIn = -1;
  let screen: ReturnType<typeof loadAgain>;

  function ReloadableLazyRoute(props: Props) {
    if (loadedIn !== retryGeneration) {
      loadedIn = retryGeneration;
      screen = loadAgain();
    }
    return createElement(screen, props);
  }
  return ReloadableLazyRoute;
}
