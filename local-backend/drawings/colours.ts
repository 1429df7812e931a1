/**
 * Defines the palette as pairs of a main colour and its darker shade, and derives the colour names
 * from it, so that MATCHES must cover each new colour.
 */
export type Pair = readonly [main: string, shade: string];

export const COLOURS = {
  blue: ['#2563EB', '#1D4ED8'],
  teal: ['#1FA79F', '#12857F'],
  red: ['#E5484D', '#C93A34'],
  violet: ['#6D5BD0', '#5444B0'],
  orange: ['#F97316', '#DB5E0C'],
  yellow: ['#FDB913', '#E09A00'],
  green: ['#3BA55D', '#2C8548'],
  night: ['#383E60', '#2A2F4C'],
} satisfies Record<string, Pair>;

export type Colour = keyof typeof COLOURS;

/** The colour that is combined with each jacket colour. */
export const MATCHES: Record<Colour, Colour> = {
  blue: 'yellow',
  teal: 'orange',
  red: 'blue',
  violet: 'teal',
  orange: 'night',
  yellow: 'red',
  green: 'violet',
  night: 'red',
};

/**
 * Object.keys is typed as string[], hence the cast.
 */
export const namesOf = <Name extends string>(table: Record<Name, unknown>) =>
  Object.keys(table) as Name[];
