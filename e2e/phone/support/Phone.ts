import { setImmediate as nextTurn, setTimeout as pause } from 'node:timers/promises';

import { NOT_PLAYED } from '../device/bridge';
import { Device, type DeviceSettings } from '../device/Device';
import { scrollIntoView, scrolls, scrollTo } from '../device/scrolling';
import { FRAME_MS } from '../device/Timers';
import type { View } from '../device/View';
import * as standIns from '../standIns/all';
import { isField, shownViews, takesTaps, textsOf } from './shownViews';

/** A text stands for the whole name of a control, but for any part of what is read. */
type Wanted = string | RegExp;

type StandIns = { [Name in keyof typeof standIns]: ReturnType<(typeof standIns)[Name]> };

const PATIENCE_MS = 20_000;
const LOOK_AGAIN_MS = 10;
/** Enough for an event to reach the app, and for what that draws to be laid out and told back. */
const SETTLING_TURNS = 6;
const TAB_CHANGE_FRAMES = 3;

const isNamed = ({ name }: View, wanted: Wanted) =>
  typeof wanted === 'string' ? name === wanted : wanted.test(name);

/** The played phone in a user's hands. Whatever looks for something waits until it is there. */
export class Phone {
  readonly device: Device;
  /** What each stand-in lets a test see and steer. */
  readonly native: StandIns;

  constructor(settings: DeviceSettings) {
    this.device = new Device(settings);
    const played = Object.entries(standIns).map(([name, play]) => [name, play(this.device)]);
    this.native = Object.fromEntries(played);
  }

  /**
   * Opens the app by its icon or by a link, be it running or not. Without a link, a window that went
   * comes back with the one that first opened it.
   */
  async open(link?: string): Promise<void> {
    if (this.device.hasWindow) {
      if (link) this.device.emit('link', link);
      this.device.setInFront(true);
    } else {
      this.device.openWindow(link ?? this.device.launchLink);
    }
    await this.settle();
  }

  /** Goes to another app; `open` comes back. */
  async background(): Promise<void> {
    this.device.setInFront(false);
    await this.settle();
  }

  /** Android takes the app's window away and keeps its process. */
  async closeWindow(): Promise<void> {
    this.device.closeWindow();
    await this.until('the window to go', () => this.views().length === 0);
    await this.settle();
  }

  /** A new process, which finds only what the last one stored. */
  async restart(link?: string): Promise<void> {
    this.device.killProcess();
    await this.open(link);
  }

  /** Moves the phone's clock; each timer that falls due fires once. */
  async skipTime(ms: number): Promise<void> {
    this.device.skipTime(ms);
    await this.settle();
  }

  /** The views of the pages in front, those that need scrolling to too. */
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

  /** The first control of that name that can be tapped. */
  control(name: Wanted): Promise<View> {
    return this.find(`the control ${name}`, (view) => isNamed(view, name) && takesTaps(view));
  }

  field(name: Wanted): Promise<View> {
    return this.find(`the field ${name}`, (view) => isField(view) && isNamed(view, name));
  }

  find(what: string, fits: (view: View) => boolean): Promise<View> {
    return this.until(what, () => this.views().find(fits));
  }

  /** Scrolls to a control, puts the keyboard away if that covers it, and taps it. */
  async tap(target: Wanted | View): Promise<void> {
    const isName = typeof target === 'string' || target instanceof RegExp;
    const find = async () => (isName ? this.control(target) : target);
    await this.reach(await find());
    // Scrolling may have drawn it anew.
    const view = await find();
    const { x, y, width, height } = view.box;
    const place = { pageX: x + width / 2, pageY: y + height / 2, locationX: 1, locationY: 1 };
    const touch = { ...place, identifier: 0, target: view.tag, timestamp: this.device.now() };
    view.send('topTouchStart', { ...touch, touches: [touch], changedTouches: [touch] });
    view.send('topTouchEnd', { ...touch, touches: [], changedTouches: [touch] });
    await this.settle();
  }

  /** Replaces a field's text. The keyboard comes up, and stays. */
  async type(name: Wanted, text: string): Promise<View> {
    const field = await this.field(name);
    await this.reach(field);
    this.native.keyboard.focus(field);
    await this.settle();
    this.native.keyboard.write(text);
    await this.settle();
    return field;
  }

  /** The system's back action: it closes the keyboard, else a window, else it asks the app. */
  async back(): Promise<void> {
    const [window] = this.views();
    if (this.native.keyboard.isUp()) this.native.keyboard.hide();
    else if (window?.isWindow) window.send('topRequestClose');
    else this.device.app?.emit('hardwareBackPress', {});
    await this.settle();
  }

  /** A tab that is left goes back to its start a frame later: no finger returns sooner, a test can. */
  async endTabChange(): Promise<void> {
    for (let frame = 0; frame < TAB_CHANGE_FRAMES; frame += 1) {
      let isOver = false;
      this.device.app?.timers.add(() => (isOver = true), FRAME_MS);
      await this.until('the next frame', () => isOver);
      await this.settle();
    }
  }

  /** Scrolls the first list or page in front that is longer than its room. */
  async scrollToEnd(): Promise<void> {
    const isLong = (view: View) => (view.children[0]?.frame.height ?? 0) > view.frame.height + 1;
    const list = await this.find('something to scroll', (view) => scrolls(view) && isLong(view));
    list.send('topScrollBeginDrag', { contentOffset: list.offset });
    // A fling tells of its way: a list looks for its end only once it has drawn its last row.
    scrollTo(list, { y: (list.children[0]?.frame.height ?? 0) - list.frame.height - 1 });
    await this.settle();
    scrollTo(list, { y: Infinity });
    list.send('topScrollEndDrag', { contentOffset: list.offset });
    await this.settle();
  }

  /** Whether all of a view's height shows: not scrolled away, nor under the keyboard or a bar. */
  isInSight({ box, ancestors }: View): boolean {
    const rooms = ancestors.filter(scrolls).map((scroller) => scroller.box);
    const top = Math.max(this.device.display.statusBar, ...rooms.map(({ y }) => y));
    const bottom = Math.min(
      this.native.keyboard.top(),
      ...rooms.map(({ y, height }) => y + height),
    );
    return box.y >= top - 1 && box.y + box.height <= bottom + 1;
  }

  /** Waits for something, and gives it. */
  async until<Found>(what: string, look: () => Found | undefined | false): Promise<Found> {
    const end = Date.now() + PATIENCE_MS;
    for (let found = look(); ; found = look()) {
      if (found) return found;
      const isHopeless = this.device.problems.some((problem) => problem.includes(NOT_PLAYED));
      if (isHopeless || Date.now() > end)
        throw new Error(`Waited in vain for ${what}.\n${this.describe()}`);
      await pause(LOOK_AGAIN_MS);
    }
  }

  private shows(wanted: Wanted): boolean {
    return this.texts().some((text) =>
      typeof wanted === 'string' ? text.includes(wanted.replace(/\s+/g, ' ')) : wanted.test(text),
    );
  }

  private async reach(view: View): Promise<void> {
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
