import { Edge, Gutter, type Node } from 'yoga-layout/load';

import type { Props } from './View';

// The values come from React Native's style types, which allow what these setters accept.
type Setter = (node: Node, value: never) => void;

/** Converts a keyword to Yoga's enum value, which is its position in the list. */
const keywords = (list: string) => (keyword: string) => list.split(' ').indexOf(keyword);
const align = keywords(
  'auto flex-start center flex-end stretch baseline space-between space-around space-evenly',
);
const justify = keywords('flex-start center flex-end space-between space-around space-evenly');
const direction = keywords('column column-reverse row row-reverse');

const SETTERS: Record<string, Setter> = {
  width: (node, value) => node.setWidth(value),
  height: (node, value) => node.setHeight(value),
  // On Android "auto" means no limit, but this build of Yoga rejects it.
  minWidth: (node, value) => node.setMinWidth(value === 'auto' ? undefined : value),
  minHeight: (node, value) => node.setMinHeight(value),
  maxWidth: (node, value) => node.setMaxWidth(value),
  maxHeight: (node, value) => node.setMaxHeight(value),
  aspectRatio: (node, value) => node.setAspectRatio(value),
  flex: (node, value) => node.setFlex(value),
  flexGrow: (node, value) => node.setFlexGrow(value),
  flexShrink: (node, value) => node.setFlexShrink(value),
  flexBasis: (node, value) => node.setFlexBasis(value),
  flexDirection: (node, keyword) => node.setFlexDirection(direction(keyword)),
  flexWrap: (node, keyword) => node.setFlexWrap(keywords('nowrap wrap wrap-reverse')(keyword)),
  alignItems: (node, keyword) => node.setAlignItems(align(keyword)),
  alignSelf: (node, keyword) => node.setAlignSelf(align(keyword)),
  alignContent: (node, keyword) => node.setAlignContent(align(keyword)),
  justifyContent: (node, keyword) => node.setJustifyContent(justify(keyword)),
  gap: (node, value) => node.setGap(Gutter.All, value),
  rowGap: (node, value) => node.setGap(Gutter.Row, value),
  columnGap: (node, value) => node.setGap(Gutter.Column, value),
  position: (node, keyword) => node.setPositionType(keywords('static relative absolute')(keyword)),
  display: (node, keyword) => node.setDisplay(keywords('flex none contents')(keyword)),
  overflow: (node, keyword) => node.setOverflow(keywords('visible hidden scroll')(keyword)),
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
