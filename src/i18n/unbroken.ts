const NO_BREAK_SPACE = '\u00a0';
const WORD_JOINER = '\u2060';

/** Keeps a short text, such as an amount or two dates, on one line of a longer one. */
export const unbroken = (text: string) =>
  text.replaceAll(' ', NO_BREAK_SPACE).replaceAll('-', `-${WORD_JOINER}`);
