/** What is left of a typed number without its blanks and signs. */
export const digitsOf = (text: string): string => text.replace(/\D/g, '');

export const twoDigits = (value: number): string => `${value}`.padStart(2, '0');
