const FIRST_LINK = /https?:\/\/[^\s<>"']+/i;
const CLOSING_MARKS = /[\])}>.,!?;:，！？；。、】》」』”’]+$/;

/**
 * Video apps copy the link together with other text. Returns the link, or an empty string if there
 * is none.
 */
export const extractSharedVideoUrl = (text: string): string =>
  FIRST_LINK.exec(text)?.[0].replace(CLOSING_MARKS, '') ?? '';
