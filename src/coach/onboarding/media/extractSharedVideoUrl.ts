const FIRST_LINK = /https?:\/\/[^\s<>"']+/i;
const CLOSING_MARKS = /[\])}>.,!?;:，！？；。、】》」』”’]+$/;

/** The link within what a video app copies, which has words around it; else the empty text. */
export const extractSharedVideoUrl = (text: string): string =>
  FIRST_LINK.exec(text)?.[0].replace(CLOSING_MARKS, '') ?? '';
