export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

export type Props = Readonly<Record<string, unknown>>;

/** The icon font uses the characters of this range. */
const GLYPHS = /[\ue000-\uf8ff]/g;

/** A native view, as the app last committed it. Its styles are part of `props`. */
export class View {
  props: Props = {};
  private description: string | undefined;
  parent: View | undefined;
  children: View[] = [];
  /** Relative to the parent. */
  frame: Box = { x: 0, y: 0, width: 0, height: 0 };
  /** The scroll position of a scroll view. */
  offset = { x: 0, y: 0 };

  constructor(
    readonly tag: number,
    readonly type: string,
    /** React's own reference to the view, which its event handler expects. */
    readonly handle: unknown,
    /** Sends an event of this view to the app, such as "topScroll". */
    readonly send: (name: string, event?: object) => void,
  ) {}

  get isText(): boolean {
    return this.type === 'RCTText' || this.type === 'RCTVirtualText';
  }

  get isWindow(): boolean {
    return this.type === 'RCTModalHostView';
  }

  /** Whether another page lies over this one. Android does not show such a page. */
  get isCoveredPage(): boolean {
    const { type, props, parent } = this;
    if (type !== 'RNSScreen') return false;
    const isBelowTop = parent?.type === 'RNSScreenStack' && parent.children.at(-1) !== this;
    return isBelowTop || props.activityState === 0;
  }

  /** The whole text inside this view, including the characters of icons. */
  get letters(): string {
    if (this.type === 'RCTRawText') return String(this.props.text ?? '');
    return this.children.map((child) => child.letters).join(this.isText ? '' : ' ');
  }

  get text(): string {
    return this.letters.replace(GLYPHS, '').replaceAll('\u2060', '').replace(/\s+/g, ' ').trim();
  }

  get hasVisibleText(): boolean {
    if (this.props.opacity === 0) return false;
    return this.type === 'RCTRawText' || this.children.some((child) => child.hasVisibleText);
  }

  /** Called with the properties of each commit. */
  update(props: Props): void {
    this.props = props;
    const { accessibilityLabel, accessibilityState } = props;
    const isBusy = (accessibilityState as { busy?: boolean } | undefined)?.busy;
    const parts = [accessibilityLabel ?? [], isBusy ? 'busy' : []].flat();
    // React Native never clears a description, so a view without a label remains "busy".
    if (parts.length > 0) this.description = parts.join(', ');
  }

  /** The name that a screen reader announces. */
  get name(): string {
    return this.description ?? String(this.props.placeholder ?? this.text);
  }

  /** The views that contain this one, up to its window, the nearest first. */
  get ancestors(): View[] {
    return this.parent && !this.isWindow ? [this.parent, ...this.parent.ancestors] : [];
  }

  /** The position on the screen. Transforms are ignored. */
  get box(): Box {
    if (!this.parent || this.isWindow) return { ...this.frame, x: 0, y: 0 };
    const { box, offset } = this.parent;
    const { x, y } = this.frame;
    return { ...this.frame, x: box.x + x - offset.x, y: box.y + y - offset.y };
  }
}
