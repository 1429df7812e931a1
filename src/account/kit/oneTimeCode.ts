export const CODE_LENGTH = 6;

export const digitsOf = (text: string) => text.replace(/\D/g, '');

/** A pasted code may come with blanks or hyphens: it is cut only once they are gone. */
export const codeOf = (typed: string) => digitsOf(typed).slice(0, CODE_LENGTH);
