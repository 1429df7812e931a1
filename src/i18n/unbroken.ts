const NO_BREAK_SPACE = '\u00a0';
const WORD_JOINER = '\u2060';
/** A line may break after a dash, and on both sides of a Chinese character. */
const BREAKS = /[-–\u4e00-\u9fff](?=\S)|\S(?=[\u4e00-\u9fff])/g;

/** Keeps a short text, such as an amount or two dates, on one line of a longer one. */
export const unbroken = (text: string) =>
  text.replace(BREAKS, `$&${WORD_JOINER}`).replaceAll(' ', NO_BREAK_SPACE);
