import {
  Edge,
  Errata,
  type loadYoga,
  MeasureMode,
  type Node,
  PositionType,
} from 'yoga-layout/load';

import type { View } from './View';
import { applyStyle } from './yogaStyle';

export type Yoga = Awaited<ReturnType<typeof loadYoga>>;

/** Sizes in points. The window fills the display, and the system's bars cover its edges. */
export interface Display {
  width: number;
  height: number;
  statusBar: number;
  navigationBar: number;
  /** The text size in the system's settings; 1 by default, and 2 for the largest. */
  fontScale?: number;
}

/** A common phone with Android's three-button navigation. */
export const COMMON_DISPLAY: Display = {
  width: 393,
  height: 851,
  statusBar: 32,
  navigationBar: 48,
};

export const PIXELS_PER_POINT = 2.75;
const HEADER_HEIGHT = 56;
const OWN_SIZES: Record<string, { width: number; height: number }> = {
  AndroidProgressBar: { width: 24, height: 24 },
  AndroidSwitch: { width: 48, height: 28 },
};

/** Estimates text sizes without fonts: a Latin letter is half as wide as high, a Chinese one a square. */
function measureText(node: Node, { type, props, letters }: View, fontScale: number): void {
  const most = Number(props.maxFontSizeMultiplier) || Infinity;
  const scale = props.allowFontScaling === false ? 1 : Math.min(fontScale, most);
  const size = Number(props.fontSize ?? 14) * scale;
  const lineHeight = props.lineHeight ? Number(props.lineHeight) * scale : size * 1.35;
  const isField = type === 'AndroidTextInput';
  const text = isField ? String(props.text || props.placeholder || ' ') : letters;
  const maxLines = Number(props.numberOfLines) || (isField && !props.multiline ? 1 : Infinity);
  const length = [...text].reduce((sum, letter) => sum + (letter > '\u2e80' ? size : size / 2), 0);
  node.setMeasureFunc((available, mode) => {
    const width = mode === MeasureMode.Undefined ? length : Math.min(length, available);
    const lines = Math.max(1, Math.ceil(length / Math.max(width, size) - 0.01));
    return { width, height: lineHeight * Math.min(maxLines, lines) };
  });
}

const isHeader = ({ type, props }: View) => type === 'RNSScreenStackHeaderConfig' && !props.hidden;

/** Applies the sizes and margins that native code adds to some views. */
function applyNativeRules(node: Node, view: View, display: Display): void {
  const { type, props } = view;
  if (view.isWindow) {
    node.setPositionType(PositionType.Absolute);
    node.setWidth(display.width);
    node.setHeight(display.height);
  } else if (type === 'RNSScreen' && view.children.some(isHeader)) {
    node.setMargin(Edge.Top, display.statusBar + HEADER_HEIGHT);
  } else if (isHeader(view)) {
    node.setPosition(Edge.Top, -HEADER_HEIGHT);
    node.setHeight(HEADER_HEIGHT);
  } else if (type === 'RNCSafeAreaView') {
    const edges = props.edges as Record<string, string>;
    const own = (side: string) =>
      Number(props[side] ?? props.paddingVertical ?? props.padding ?? 0);
    if (edges.top !== 'off') node.setPadding(Edge.Top, display.statusBar + own('paddingTop'));
    if (edges.bottom !== 'off') {
      node.setPadding(Edge.Bottom, display.navigationBar + own('paddingBottom'));
    }
  }
}

/** Computes the frame of each view with Yoga, the layout engine of React Native. */
export function layOut(yoga: Yoga, views: View[], display: Display): void {
  const config = yoga.Config.create();
  config.setErrata(Errata.All);
  config.setPointScaleFactor(PIXELS_PER_POINT);
  const nodes = new Map<View, Node>();

  function add(view: View, parent: Node): void {
    const node = yoga.Node.create(config);
    const ownSize = OWN_SIZES[view.type];
    nodes.set(view, node);
    parent.insertChild(node, parent.getChildCount());
    applyStyle(node, view.props);
    applyNativeRules(node, view, display);
    if (view.isText || view.type === 'AndroidTextInput')
      measureText(node, view, display.fontScale ?? 1);
    else if (ownSize) node.setMeasureFunc(() => ownSize);
    else for (const child of view.children) add(child, node);
  }

  const root = yoga.Node.create(config);
  for (const view of views) add(view, root);
  root.calculateLayout(display.width, display.height);
  for (const [view, node] of nodes) {
    const { left, top, width, height } = node.getComputedLayout();
    view.frame = { x: left, y: top, width: width || 0, height: height || 0 };
  }
  root.freeRecursive();
  config.free();
}
