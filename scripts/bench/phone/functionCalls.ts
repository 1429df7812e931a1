import { Session } from 'node:inspector/promises';

/** How often a function of the bundle was called. `at` is its place in the bundle. */
export interface CalledFunction {
  at: number;
  calls: number;
}

const session = new Session();

/** Starts counting. The counts do not depend on how busy this machine is. */
export async function startCounting(): Promise<void> {
  session.connect();
  await session.post('Profiler.enable');
  await session.post('Profiler.startPreciseCoverage', { callCount: true, detailed: false });
}

/** Returns the calls of the app's own JavaScript since the last time. */
export async function takeCalls(): Promise<CalledFunction[]> {
  const { result } = await session.post('Profiler.takePreciseCoverage');
  return result
    .filter(({ url }) => url.endsWith('.bundle'))
    .flatMap(({ functions }) => functions.flatMap(({ ranges }) => ranges.slice(0, 1)))
    .filter(({ count }) => count > 0)
    .map(({ startOffset, count }) => ({ at: startOffset, calls: count }));
}
