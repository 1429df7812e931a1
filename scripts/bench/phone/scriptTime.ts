import type { Profiler } from 'node:inspector';
import { Session } from 'node:inspector/promises';

import { median } from '../median';

const SAMPLE_EVERY_MICROSECONDS = 500;

/** A short time in which the app's own JavaScript ran. */
export interface Sample {
  at: number;
  ms: number;
  /** The first lines of the running functions in the bundle, innermost first. */
  lines: number[];
}

/** The current time on the profiler's clock, in microseconds. */
export const sampleClock = () => Number(process.hrtime.bigint() / 1000n);

/**
 * Maps each profiler node to its functions in the bundle. Built-in functions have no file, so their
 * time is added to the function that called them.
 */
function linesByNode({ nodes }: Profiler.Profile): Map<number, number[]> {
  const byId = new Map(nodes.map((node) => [node.id, node]));
  const found = new Map<number, number[]>();
  function visit(
    node: Profiler.ProfileNode | undefined,
    callers: number[],
    isCalledByApp: boolean,
  ) {
    if (!node) return;
    const { url, lineNumber } = node.callFrame;
    const isInBundle = url.endsWith('.bundle');
    const isApp = isInBundle || (url === '' && isCalledByApp);
    const lines = isInBundle ? [lineNumber, ...callers] : callers;
    if (isApp) found.set(node.id, lines);
    for (const child of node.children ?? []) visit(byId.get(child), lines, isApp);
  }
  visit(nodes[0], [], false);
  return found;
}

/**
 * Samples when the app's JavaScript ran during `work`. Waiting and the simulated native code are
 * excluded.
 */
export async function sampleScriptTime(work: () => Promise<void>): Promise<Sample[]> {
  const session = new Session();
  session.connect();
  await session.post('Profiler.enable');
  await session.post('Profiler.setSamplingInterval', { interval: SAMPLE_EVERY_MICROSECONDS });
  await session.post('Profiler.start');
  await work();
  const { profile } = await session.post('Profiler.stop');
  session.disconnect();

  const known = linesByNode(profile);
  const usualGap = median(profile.timeDeltas ?? []);
  let at = profile.startTime;
  return (profile.samples ?? []).flatMap((id, index) => {
    const microseconds = profile.timeDeltas?.[index] ?? 0;
    const lines = known.get(id);
    at += microseconds;
    // Limit longer gaps, in which this machine did other work.
    return lines ? { at, ms: Math.min(microseconds, 2 * usualGap) / 1000, lines } : [];
  });
}
