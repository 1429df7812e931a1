import { Edge, Gutter, type Node } from 'yoga-layout/load';

import type { Props } from './View';

// Yoga takes percentages and "auto" where its types say so; the app's types have seen to that.
type Setter = (node: Node, value: never) => void;

/** The words of a style, in the order of Yoga's numbers for them. */
const words = (list: string) => (word: string) => list.split(' ').indexOf(word);
const align = words(
  'auto flex-start center flex-end stretch baseline space-between space-around space-evenly',
);
const justify = words('flex-start center flex-end space-between space-around space-evenly');
const direction = words('column column-reverse row row-reverse');

const SETTERS: Record<string, Setter> = {
  width: (node, value) => node.setWidth(value),
  height: (node, value) => node.setHeight(value),
  // A phone takes "auto" for no limit; this build of Yoga refuses the word.
  minWidth: (node, value) => node.setMinWidth(value === 'auto' ? undefined : value),
  minHeight: (node, value) => node.setMinHeight(value),
  maxWidth: (node, value) => node.setMaxWidth(value),
  maxHeight: (node, value) => node.setMaxHeight(value),
  aspectRatio: (node, value) => node.setAspectRatio(value),
  flex: (node, value) => node.setFlex(value),
  flexGrow: (node, value) => node.setFlexGrow(value),
  flexShrink: (node, value) => node.setFlexShrink(value),
  flexBasis: (node, value) => node.setFlexBasis(value),
  flexDirection: (node, word) => node.setFlexDirection(direction(word)),
  flexWrap: (node, word) => node.setFlexWrap(words('nowrap wrap wrap-reverse')(word)),
  alignItems: (node, word) => node.setAlignItems(align(word)),
  alignSelf: (node, word) => node.setAlignSelf(align(word)),
  alignContent: (node, word) => node.setAlignContent(align(word)),
  justifyContent: (node, word) => node.setJustifyContent(justify(word)),
  gap: (node, value) => node.setGap(Gutter.All, value),
  rowGap: (node, value) => node.setGap(Gutter.Row, value),
  columnGap: (node, value) => node.setGap(Gutter.Column, value),
  position: (node, word) => node.setPositionType(words('static relative absolute')(word)),
  display: (node, word) => node.setDisplay(words('flex none contents')(word)),
  overflow: (node, word) => node.setOverflow(words('visible hidden scroll')(word)),
};

const SIDES = ['Left', 'Top', 'Right', 'Bottom', 'Start', 'End'] as const;
for (const side of [...SIDES, 'Horizontal', 'Vertical', 'All'] as const) {
  const name = side === 'All' ? '' : side;
  SETTERS[`margin${name}`] = (node, value) => node.setMargin(Edge[side], value);
  SETTERS[`padding${name}`] = (node, value) => node.setPadding(Edge[side], value);
  SETTERS[`border${name}Width`] = (node, value) => node.setBorder(Edge[side], value);
}
for (const side of SIDES) {
  SETTERS[side.toLowerCase()] = (node, value) => node.setPosition(Edge[side], value);
}

export function applyStyle(node: Node, props: Props): void {
  for (const [name, value] of Object.entries(props)) SETTERS[name]?.(node, value as never);
}
