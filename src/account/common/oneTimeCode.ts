import { digitsOf } from '@/domain/digits';

export const CODE_LENGTH = 6;

/** Removes blanks and hyphens from a pasted code before limiting its length. */
export const codeOf = (typed: string) => digitsOf(typed).slice(0, CODE_LENGTH);
