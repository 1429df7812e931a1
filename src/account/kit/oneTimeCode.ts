import { digitsOf } from '@/domain/digits';

export const CODE_LENGTH = 6;

/** A pasted code may come with blanks or hyphens: it is cut only once they are gone. */
export const codeOf = (typed: string) => digitsOf(typed).slice(0, CODE_LENGTH);
