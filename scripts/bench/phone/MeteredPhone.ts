import { setTimeout as pause } from 'node:timers/promises';

import type { DeviceSettings } from '../../../e2e/phone/device/Device';
import type { View } from '../../../e2e/phone/device/View';
import { Phone } from '../../../e2e/phone/support/Phone';
import { watchDrawings } from './drawings';
import { sampleClock } from './scriptTime';

/** Longer than a page's way in, and than a list waits between two batches of rows. */
const QUIET_MS = 350;
const LONGEST_MS = 10_000;

export interface Cost {
  name: string;
  /** On the clock of the samples. */
  from: number;
  to: number;
  modules: number[];
  viewsMade: number;
  /** All that exist afterwards, on other pages too. */
  viewsKept: number;
  drawn: string[];
  blockingCalls: string[];
  requests: string[];
}

const countViews = (views: View[]): number =>
  views.reduce(
    (sum, { type, children }) => sum + Number(type !== 'RCTRawText') + countViews(children),
    0,
  );

/** A played phone that notes what each step costs. */
export class MeteredPhone extends Phone {
  private readonly drawn = watchDrawings(this.device);

  constructor(
    settings: DeviceSettings,
    private readonly costs: Cost[],
  ) {
    super(settings);
  }

  /** A step lasts until the app has come to rest, so what it puts off is counted too. */
  async measure(name: string, step: () => Promise<unknown>, quietMs = QUIET_MS): Promise<void> {
    const { counts, network } = this.device;
    const lists = [counts.modulesRun, counts.blockingCalls, network.requests, this.drawn];
    for (const list of lists) list.length = 0;
    counts.viewsMade = 0;
    const from = sampleClock();
    await step();
    await this.rest(quietMs);
    this.costs.push({
      name,
      from,
      to: sampleClock(),
      modules: [...counts.modulesRun],
      viewsMade: counts.viewsMade,
      viewsKept: countViews(this.device.app?.views.current() ?? []),
      drawn: [...this.drawn],
      blockingCalls: [...counts.blockingCalls],
      requests: [...network.requests],
    });
  }

  /** Waits until nothing has been drawn, loaded or asked for a while. */
  async rest(quietMs = QUIET_MS): Promise<void> {
    const { counts, network } = this.device;
    const work = () => counts.commits + counts.modulesRun.length + network.requests.length;
    const end = Date.now() + LONGEST_MS;
    let before;
    do {
      before = network.waiting > 0 ? NaN : work();
      await pause(quietMs);
    } while ((before !== work() || network.waiting > 0) && Date.now() < end);
  }

  /** Ends the app, and forgets the page that it would return to. */
  quit(): void {
    this.device.killProcess();
    const { stored } = this.native.asyncStorage;
    for (const key of stored.keys()) if (key.includes('restore')) stored.delete(key);
  }
}
