/*
 * Stands in for the native side of React Native's renderer. React builds and clones records
 * through the manager, and completeRoot commits a set of them, which updates the lasting View
 * objects and marks the layout as stale. The layout runs in a later turn, or earlier if something
 * asks for a position, and then reports added, removed and resized views to the device. Events
 * travel back to the app through send, also in a later turn.
 */
import type { JsRuntime } from './JsRuntime';
import { layOut } from './layout';
import { type Box, type Props, View } from './View';

/** An immutable record of a view, as React's renderer clones and commits it. */
export interface ViewNode {
  /**
   * Clones of a record share this object, so a view keeps its identity from one commit to the
   * next.
   */
  view: View;
  props: Props;
  children: ViewNode[];
}

type OnMeasured = (...numbers: number[]) => void;

const PRIORITIES = { default: 0, discrete: 1, continuous: 2, idle: 3 };
const DISCRETE_EVENTS = /^top(Touch|Change|Focus|Blur|Submit|RequestClose)/;
const NOWHERE: Box = { x: 0, y: 0, width: 0, height: 0 };

/**
 * Drops properties that are null or undefined after merging: opacity 0.5 with the change opacity
 * null leaves no opacity at all. The old record stays as it was.
 */
function changed({ view, props }: ViewNode, changes: Props, children: ViewNode[]): ViewNode {
  const all = Object.entries({ ...props, ...changes });
  return { view, props: Object.fromEntries(all.filter(([, value]) => value != null)), children };
}

const numbersOf = ({ x, y, width, height }: Box) => [x, y, width, height];

/** The native half of React Native's renderer: it stores the views, lays them out and measures them. */
export class ViewTree {
  private roots: View[] = [];
  /**
   * The records of the last commit by tag. A view that is missing here is no longer mounted.
   */
  private nodes = new Map<number, ViewNode>();
  private laidOut = new Map<View, Box>();
  private isStale = false;
  private priority = PRIORITIES.default;
  private handleEvent: ((handle: unknown, name: string, event: object) => void) | undefined;

  constructor(private readonly app: JsRuntime) {}

  /** The outermost views, laid out. */
  current(): View[] {
    if (this.isStale) this.layOut();
    return this.roots;
  }

  readonly measures = {
    measure: (node: ViewNode, onMeasured: OnMeasured) => {
      // This comes first because it lays out a stale tree; the frame read in the next line would
      // otherwise be outdated.
      const { x, y } = this.boxOf(node);
      onMeasured(...numbersOf(node.view.frame), x, y);
    },
    measureInWindow: (node: ViewNode, onMeasured: OnMeasured) =>
      onMeasured(...numbersOf(this.boxOf(node))),
    measureLayout: (
      node: ViewNode,
      ancestor: ViewNode,
      _onFail: unknown,
      onMeasured: OnMeasured,
    ) => {
      const [box, origin] = [this.boxOf(node), this.boxOf(ancestor)];
      const { offset } = ancestor.view;
      // Adding the offset gives the position in the ancestor's content, however far it is
      // scrolled. A child at 500 in a scroll view at 100 that is scrolled by 200 has its box at
      // 400, and 400 - 100 + 200 is 500 again.
      onMeasured(box.x - origin.x + offset.x, box.y - origin.y + offset.y, box.width, box.height);
    },
    getBoundingClientRect: (node: ViewNode) => numbersOf(this.boxOf(node)),
    setNativeProps: () => undefined,
  };

  readonly manager = {
    ...this.measures,
    createNode: (tag: number, type: string, _root: number, props: Props, handle: unknown) => {
      if (type !== 'RCTRawText') this.app.device.counts.viewsMade += 1;
      const view: View = new View(tag, type, handle, (name, event) => this.send(view, name, event));
      return changed({ view, props: {}, children: [] }, props, []);
    },
    // The new array matters: appendChild pushes into it, and must not change the children of the
    // record that was cloned.
    cloneNodeWithNewChildren: (node: ViewNode) => ({ ...node, children: [] }),
    cloneNodeWithNewProps: (node: ViewNode, props: Props) => changed(node, props, node.children),
    cloneNodeWithNewChildrenAndProps: (node: ViewNode, props: Props) => changed(node, props, []),
    createChildSet: () => [],
    appendChild: (parent: ViewNode, child: ViewNode) => parent.children.push(child),
    appendChildToSet: (set: ViewNode[], child: ViewNode) => set.push(child),
    completeRoot: (_root: number, set: ViewNode[]) => this.commit(set),
    registerEventHandler: (handler: typeof this.handleEvent) => (this.handleEvent = handler),
    dispatchCommand: ({ view }: ViewNode, name: string, args: unknown[]) =>
      this.app.callBack(() => {
        // Brings the layout up to date, so that listeners to the command see current frames.
        this.current();
        this.app.device.emit('command', view, name, args);
      }),
    findShadowNodeByTag_DEPRECATED: (tag: number) => this.nodes.get(tag),
    setIsJSResponder: () => undefined,
    sendAccessibilityEvent: ({ view }: ViewNode, type: string) => {
      if (type === 'focus' && !view.hasVisibleText) {
        this.app.device.problems.push('The screen reader cannot move to an invisible view.');
      }
    },
    configureNextLayoutAnimation: () => undefined,
    unstable_DefaultEventPriority: PRIORITIES.default,
    unstable_DiscreteEventPriority: PRIORITIES.discrete,
    unstable_ContinuousEventPriority: PRIORITIES.continuous,
    unstable_IdleEventPriority: PRIORITIES.idle,
    unstable_getCurrentEventPriority: () => this.priority,
  };

  has(view: View): boolean {
    return this.nodes.has(view.tag);
  }

  private boxOf({ view }: ViewNode): Box {
    this.current();
    // A view that is not mounted measures as zeros instead of keeping its last position.
    return this.has(view) ? view.box : NOWHERE;
  }

  private send(view: View, name: string, event?: object): void {
    this.app.callBack(() => {
      // The view can be removed between the sending and this turn, and its event is then dropped.
      if (!this.has(view)) return;
      // React asks for the priority while it handles the event, so it is set just for that call.
      // For example, topTouchStart is discrete, while topScroll and topLayout get the default.
      this.priority = DISCRETE_EVENTS.test(name) ? PRIORITIES.discrete : PRIORITIES.default;
      try {
        this.handleEvent?.(view.handle, name, this.app.copy({ target: view.tag, ...event }));
      } finally {
        this.priority = PRIORITIES.default;
      }
    });
  }

  private commit(set: ViewNode[]): void {
    this.app.device.counts.commits += 1;
    this.nodes = new Map();
    this.roots = set.map((node) => this.mount(node));
    // Checked before the flag is set, so several commits in a row schedule a single layout.
    if (!this.isStale) this.app.callBack(() => this.current());
    this.isStale = true;
  }

  private mount(node: ViewNode, parent?: View): View {
    const { view, props } = node;
    this.nodes.set(view.tag, node);
    if (view.type === 'RCTRawText' && props.text && !parent?.type.includes('Text')) {
      this.app.device.problems.push(`A text outside a text component: "${props.text}"`);
    }
    const children = node.children.map((child) => this.mount(child, view));
    view.update(props);
    if (view.name === 'busy') {
      this.app.device.problems.push('A view without a label is read only as "busy".');
    }
    // Updates the existing view in place, and clears the parent of a root.
    return Object.assign(view, { parent, children });
  }

  private layOut(): void {
    const { device } = this.app;
    const before = this.laidOut;
    // Cleared before the events below, so a listener that calls current gets this layout and does
    // not start another.
    this.isStale = false;
    layOut(device.yoga, this.roots, device.display);
    this.laidOut = new Map([...this.nodes.values()].map(({ view }) => [view, view.frame]));
    for (const view of before.keys()) if (!this.has(view)) device.emit('viewRemoved', view);
    for (const [view, frame] of this.laidOut) {
      const old = before.get(view);
      // A view that only moves from y 0 to y 20 gets topLayout if it has onLayout, but no
      // viewResized, which depends on the height alone. A new view counts as moved.
      const hasMoved = !old || String(numbersOf(old)) !== String(numbersOf(frame));
      if (hasMoved && view.props.onLayout) view.send('topLayout', { layout: frame });
      if (!old) device.emit('viewAdded', view);
      else if (old.height !== frame.height) device.emit('viewResized', view);
    }
  }
}
