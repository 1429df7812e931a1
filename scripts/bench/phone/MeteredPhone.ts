import { setTimeout as pause } from 'node:timers/promises';

import type { DeviceSettings } from '../../../e2e/phone/device/Device';
import type { View } from '../../../e2e/phone/device/View';
import { Phone } from '../../../e2e/phone/support/Phone';
import { type CalledFunction, takeCalls } from './functionCalls';
import { sampleClock } from './scriptTime';
import { watchRenders } from './watchRenders';

/** Longer than a page transition, and than the pause between two batches of list rows. */
const QUIET_MS = 350;
const MAX_WAIT_MS = 10_000;

export interface Cost {
  name: string;
  /** Start and end, on the profiler's clock. */
  from: number;
  to: number;
  calls: CalledFunction[];
  modules: number[];
  viewsMade: number;
  /** All views that exist afterwards, including those of other pages. */
  viewsLeft: number;
  rendered: string[];
  blockingCalls: string[];
  requests: string[];
}

const countViews = (views: View[]): number =>
  views.reduce(
    (sum, { type, children }) => sum + Number(type !== 'RCTRawText') + countViews(children),
    0,
  );

/** A simulated phone that measures each step. */
export class MeteredPhone extends Phone {
  private readonly rendered = watchRenders(this.device);

  constructor(
    settings: DeviceSettings,
    private readonly costs: Cost[],
  ) {
    super(settings);
  }

  /** Measures a step. It ends when the app is idle, so that postponed work is included. */
  async measure(name: string, step: () => Promise<unknown>, quietMs = QUIET_MS): Promise<void> {
    const { counts, network } = this.device;
    const lists = [counts.modulesRun, counts.blockingCalls, network.requests, this.rendered];
    for (const list of lists) list.length = 0;
    counts.viewsMade = 0;
    await takeCalls();
    const from = sampleClock();
    await step();
    await this.rest(quietMs);
    this.costs.push({
      name,
      from,
      to: sampleClock(),
      calls: await takeCalls(),
      modules: [...counts.modulesRun],
      viewsMade: counts.viewsMade,
      viewsLeft: countViews(this.device.app?.views.current() ?? []),
      rendered: [...this.rendered],
      blockingCalls: [...counts.blockingCalls],
      requests: [...network.requests],
    });
  }

  /** Waits until the app has rendered, loaded and requested nothing for a while. */
  async rest(quietMs = QUIET_MS): Promise<void> {
    const { counts, network } = this.device;
    const work = () => counts.commits + counts.modulesRun.length + network.requests.length;
    const end = Date.now() + MAX_WAIT_MS;
    let before;
    do {
      before = network.waiting > 0 ? NaN : work();
      await pause(quietMs);
    } while ((before !== work() || network.waiting > 0) && Date.now() < end);
  }

  /** Ends the app, and deletes the stored page that it would return to. */
  quit(): void {
    this.device.killProcess();
    const { stored } = this.native.asyncStorage;
    for (const key of stored.keys()) if (key.includes('restore')) stored.delete(key);
  }
}
