import { setImmediate as nextTurn, setTimeout as pause } from 'node:timers/promises';

import { NO_FAKE } from '../device/bridge';
import { Device, type DeviceSettings } from '../device/Device';
import { scrollIntoView, scrolls, scrollTo } from '../device/scrolling';
import { FRAME_MS } from '../device/Timers';
import type { View } from '../device/View';
import * as fakes from '../fakes/all';
import { isField, shownViews, takesTaps, textsOf } from './shownViews';

/** A string must equal the whole name of a control, but only be part of a visible text. */
type Wanted = string | RegExp;

type Fakes = { [Name in keyof typeof fakes]: ReturnType<(typeof fakes)[Name]> };

const TIMEOUT_MS = 20_000;
const POLL_INTERVAL_MS = 10;
/** Enough for the app to handle an event, re-render, and receive the events of the new layout. */
const SETTLING_TURNS = 6;
const TAB_CHANGE_FRAMES = 3;

const isNamed = ({ name }: View, wanted: Wanted) =>
  typeof wanted === 'string' ? name === wanted : wanted.test(name);

/** Uses the simulated phone as a person would. Methods that look for something wait until it appears. */
export class Phone {
  readonly device: Device;
  /** What each fake returns for tests to inspect and control it. */
  readonly native: Fakes;

  constructor(settings: DeviceSettings) {
    this.device = new Device(settings);
    const installed = Object.entries(fakes).map(([name, install]) => [name, install(this.device)]);
    this.native = Object.fromEntries(installed);
  }

  /** Opens the app by its icon or by a link, whether it is running or not. */
  async open(link?: string): Promise<void> {
    if (this.device.hasWindow) {
      if (link) this.device.emit('link', link);
      this.device.setInFront(true);
    } else {
      this.device.openWindow(link ?? null);
    }
    await this.settle();
  }

  /** Switches to another app. Call `open` to come back. */
  async background(): Promise<void> {
    this.device.setInFront(false);
    await this.settle();
  }

  /** Destroys the app's window but not its process, as Android may do in the background. */
  async closeWindow(): Promise<void> {
    this.device.closeWindow();
    await this.until('the window to go', () => this.views().length === 0);
    await this.settle();
  }

  /** Kills the process and starts a new one, which has only what was stored on the phone. */
  async restart(link?: string): Promise<void> {
    this.device.killProcess();
    await this.open(link);
  }

  /** Moves the phone's clock forward. Each timer that becomes due fires once. */
  async skipTime(ms: number): Promise<void> {
    this.device.skipTime(ms);
    await this.settle();
  }

  /** The views of the pages in front, including those that are scrolled out of sight. */
  views(): View[] {
    return shownViews(this.device.app?.views.current() ?? []);
  }

  texts(): string[] {
    return textsOf(this.views());
  }

  async see(wanted: Wanted): Promise<void> {
    await this.until(`the text ${wanted}`, () => this.shows(wanted));
  }

  async seeNo(wanted: Wanted): Promise<void> {
    await this.until(`the text ${wanted} to go`, () => !this.shows(wanted));
  }

  /** The first control with this name that can be tapped. */
  control(name: Wanted): Promise<View> {
    return this.find(`the control ${name}`, (view) => isNamed(view, name) && takesTaps(view));
  }

  field(name: Wanted): Promise<View> {
    return this.find(`the field ${name}`, (view) => isField(view) && isNamed(view, name));
  }

  find(what: string, fits: (view: View) => boolean): Promise<View> {
    return this.until(what, () => this.views().find(fits));
  }

  /** Scrolls to a control, closes the keyboard if it covers the control, and taps it. */
  async tap(target: Wanted | View): Promise<void> {
    const isName = typeof target === 'string' || target instanceof RegExp;
    const find = async () => (isName ? this.control(target) : target);
    await this.bringIntoSight(await find());
    // Scrolling may have replaced the view.
    const view = await find();
    const { x, y, width, height } = view.box;
    const place = { pageX: x + width / 2, pageY: y + height / 2, locationX: 1, locationY: 1 };
    const touch = { ...place, identifier: 0, target: view.tag, timestamp: this.device.now() };
    view.send('topTouchStart', { ...touch, touches: [touch], changedTouches: [touch] });
    view.send('topTouchEnd', { ...touch, touches: [], changedTouches: [touch] });
    await this.settle();
  }

  /** Replaces a field's text. The keyboard opens and stays open. */
  async type(name: Wanted, text: string): Promise<View> {
    const field = await this.field(name);
    await this.bringIntoSight(field);
    this.native.keyboard.focus(field);
    await this.settle();
    this.native.keyboard.write(text);
    await this.settle();
    return field;
  }

  /** The system's back action: it closes the keyboard or a modal window, or else the app handles it. */
  async back(): Promise<void> {
    const [window] = this.views();
    if (this.native.keyboard.isUp()) this.native.keyboard.hide();
    else if (window?.isWindow) window.send('topRequestClose');
    else this.device.app?.emit('hardwareBackPress', {});
    await this.settle();
  }

  /** The navigator resets a tab one frame after the user leaves it. Tests must wait, or return too soon. */
  async endTabChange(): Promise<void> {
    for (let frame = 0; frame < TAB_CHANGE_FRAMES; frame += 1) {
      let isOver = false;
      this.device.app?.timers.add(() => (isOver = true), FRAME_MS);
      await this.until('the next frame', () => isOver);
      await this.settle();
    }
  }

  /** Scrolls the first list or page in front that has more content than fits. */
  async scrollToEnd(): Promise<void> {
    const isLong = (view: View) => (view.children[0]?.frame.height ?? 0) > view.frame.height + 1;
    const list = await this.find('something to scroll', (view) => scrolls(view) && isLong(view));
    list.send('topScrollBeginDrag', { contentOffset: list.offset });
    // A list checks whether its end is reached only after it has rendered its last row, so a second
    // scroll event is needed.
    scrollTo(list, { y: (list.children[0]?.frame.height ?? 0) - list.frame.height - 1 });
    await this.settle();
    scrollTo(list, { y: Infinity });
    list.send('topScrollEndDrag', { contentOffset: list.offset });
    await this.settle();
  }

  /** Whether a view is visible in its full height, and not scrolled away or covered by keyboard or bars. */
  isInSight({ box, ancestors }: View): boolean {
    const scrollAreas = ancestors.filter(scrolls).map((scroller) => scroller.box);
    const top = Math.max(this.device.display.statusBar, ...scrollAreas.map(({ y }) => y));
    const bottom = Math.min(
      this.native.keyboard.top(),
      ...scrollAreas.map(({ y, height }) => y + height),
    );
    return box.y >= top - 1 && box.y + box.height <= bottom + 1;
  }

  /** Waits until a function returns something truthy, and returns that. */
  async until<Found>(what: string, find: () => Found | undefined | false): Promise<Found> {
    const end = Date.now() + TIMEOUT_MS;
    for (let found = find(); ; found = find()) {
      if (found) return found;
      const isHopeless = this.device.problems.some((problem) => problem.includes(NO_FAKE));
      if (isHopeless || Date.now() > end)
        throw new Error(`Waited in vain for ${what}.\n${this.describe()}`);
      await pause(POLL_INTERVAL_MS);
    }
  }

  private shows(wanted: Wanted): boolean {
    return this.texts().some((text) =>
      typeof wanted === 'string' ? text.includes(wanted.replace(/\s+/g, ' ')) : wanted.test(text),
    );
  }

  private async bringIntoSight(view: View): Promise<void> {
    const { keyboard } = this.native;
    const isCovered = () => view.box.y + view.box.height / 2 > keyboard.top();
    scrollIntoView(view);
    if (isCovered()) keyboard.hide();
    await this.settle();
    await this.until(`"${view.name}" to come out from under the system's bar`, () => {
      this.views();
      scrollIntoView(view);
      return !isCovered();
    });
  }

  private async settle(): Promise<void> {
    for (let turn = 0; turn < SETTLING_TURNS; turn += 1) await nextTurn();
  }

  private describe(): string {
    const controls = this.views().filter((view) => takesTaps(view) || isField(view));
    return [
      `Texts: ${this.texts().join(' | ')}`,
      `Controls: ${controls.map(({ name }) => name).join(' | ')}`,
      ...new Set(this.device.problems),
    ].join('\n');
  }
}
