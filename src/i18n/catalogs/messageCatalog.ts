import type { enCatalog } from './en';

/** The English catalog says which texts there are; the others must hold the same ones. */
export type MessageCatalog = typeof enCatalog;

type DottedKey<Node> = {
  [Name in keyof Node & string]: Node[Name] extends string
    ? Name
    : `${Name}.${DottedKey<Node[Name]>}`;
}[keyof Node & string];

/** The dotted name of a text, such as `common.retry`. */
export type MessageKey = DottedKey<MessageCatalog>;
