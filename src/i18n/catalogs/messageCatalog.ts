import type { enCatalog } from './en';

/** The English catalog defines the texts; the others must have the same keys. */
export type MessageCatalog = typeof enCatalog;

type DottedKey<Node> = {
  [Name in keyof Node & string]: Node[Name] extends string
    ? Name
    : `${Name}.${DottedKey<Node[Name]>}`;
}[keyof Node & string];

/** The dotted key of a text, such as `common.retry`. */
export type MessageKey = DottedKey<MessageCatalog>;
