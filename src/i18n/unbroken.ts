const NO_BREAK_SPACE = '\u00a0';
const WORD_JOINER = '\u2060';
/** Lines can break after a dash, and on both sides of a Chinese character. */
const BREAKS = /[-–]|[\u4e00-\u9fff](?=\S)|\S(?=[\u4e00-\u9fff])/g;

/** Prevents line breaks within a short text, such as an amount or two dates. */
export const unbroken = (text: string) =>
  text.replace(BREAKS, `$&${WORD_JOINER}`).replaceAll(' ', NO_BREAK_SPACE);
