import type { Profiler } from 'node:inspector';
import { Session } from 'node:inspector/promises';

import { median } from '../median';

const SAMPLE_EVERY_MICROSECONDS = 500;

/** A stretch in which the app's own JavaScript ran. */
export interface Sample {
  at: number;
  ms: number;
  /** The bundle's lines at which the running functions begin, the innermost first. */
  lines: number[];
}

/** The clock of the samples, in microseconds. */
export const sampleClock = () => Number(process.hrtime.bigint() / 1000n);

/** The language's own functions have no file: their time is that of whoever called them. */
function linesByNode({ nodes }: Profiler.Profile): Map<number, number[]> {
  const byId = new Map(nodes.map((node) => [node.id, node]));
  const found = new Map<number, number[]>();
  function visit(node: Profiler.ProfileNode | undefined, around: number[], isCalledByApp: boolean) {
    if (!node) return;
    const { url, lineNumber } = node.callFrame;
    const isInBundle = url.endsWith('.bundle');
    const isApp = isInBundle || (url === '' && isCalledByApp);
    const lines = isInBundle ? [lineNumber, ...around] : around;
    if (isApp) found.set(node.id, lines);
    for (const child of node.children ?? []) visit(byId.get(child), lines, isApp);
  }
  visit(nodes[0], [], false);
  return found;
}

/** When the app's JavaScript ran during some work, without the played native half and waiting. */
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
    // A longer gap is time in which this machine did something else.
    return lines ? { at, ms: Math.min(microseconds, 2 * usualGap) / 1000, lines } : [];
  });
}
