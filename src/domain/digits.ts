/**
 * Removes spaces and punctuation from a typed number. Keyboards for Chinese and Japanese can type
 * full-width digits, which become ordinary ones.
 */
export const digitsOf = (text: string): string => text.normalize('NFKC').replace(/\D/g, '');

export const twoDigits = (value: number): string => `${value}`.padStart(2, '0');
