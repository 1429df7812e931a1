import { randomInt } from 'node:crypto';

/**
 * Returns a name for a new account. Coaches and readers of reviews see it, so it must say nothing
 * about the user's contact.
 */
export const neutralName = () => `Guest ${randomInt(1_000, 10_000)}`;

/** Returns the name that a user has chosen, or an empty text while it is still the neutral one. */
export const chosenName = (name: string) => (/^Guest \d{4}$/.test(name) ? '' : name);
