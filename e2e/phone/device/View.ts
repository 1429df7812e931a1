export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

export type Props = Readonly<Record<string, unknown>>;

/** The icon font draws its pictures as letters of this range. */
const GLYPHS = /[\ue000-\uf8ff]/g;

/** A native view, as the app last committed it. Its styles stand among its properties. */
export class View {
  props: Props = {};
  parent: View | undefined;
  children: View[] = [];
  /** Within its parent. */
  frame: Box = { x: 0, y: 0, width: 0, height: 0 };
  /** How far a scroll view is scrolled. */
  offset = { x: 0, y: 0 };

  constructor(
    readonly tag: number,
    readonly type: string,
    /** React's own record of it. */
    readonly handle: unknown,
    /** Sends one of its events to the app, such as "topScroll". */
    readonly send: (name: string, event?: object) => void,
  ) {}

  get isText(): boolean {
    return this.type === 'RCTText' || this.type === 'RCTVirtualText';
  }

  get isWindow(): boolean {
    return this.type === 'RCTModalHostView';
  }

  /** Whether it is a page that another one lies over. Android takes such a page off the screen. */
  get isCoveredPage(): boolean {
    const { type, props, parent } = this;
    if (type !== 'RNSScreen') return false;
    const isBeneath = parent?.type === 'RNSScreenStack' && parent.children.at(-1) !== this;
    return isBeneath || props.activityState === 0;
  }

  /** All that is written in it, icons too. */
  get letters(): string {
    if (this.type === 'RCTRawText') return String(this.props.text ?? '');
    return this.children.map((child) => child.letters).join(this.isText ? '' : ' ');
  }

  get text(): string {
    return this.letters.replace(GLYPHS, '').replaceAll('\u2060', '').replace(/\s+/g, ' ').trim();
  }

  /** What a screen reader calls it. */
  get name(): string {
    const { accessibilityLabel, placeholder } = this.props;
    return String(accessibilityLabel ?? placeholder ?? this.text);
  }

  /** The views around it up to its window, the nearest first. */
  get ancestors(): View[] {
    return this.parent && !this.isWindow ? [this.parent, ...this.parent.ancestors] : [];
  }

  /** Where it is on the screen now. Transforms are not played. */
  get box(): Box {
    if (!this.parent || this.isWindow) return { ...this.frame, x: 0, y: 0 };
    const { box, offset } = this.parent;
    const { x, y } = this.frame;
    return { ...this.frame, x: box.x + x - offset.x, y: box.y + y - offset.y };
  }
}
