/** Removes spaces and punctuation from a typed number. */
export const digitsOf = (text: string): string => text.replace(/\D/g, '');

export const twoDigits = (value: number): string => `${value}`.padStart(2, '0');
