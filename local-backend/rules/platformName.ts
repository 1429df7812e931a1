/**
 * Whether a name contains the platform's own, however it is spaced or styled. People would trust it,
 * because a conversation and a push show nothing else of who writes.
 */
export const containsPlatformName = (name: string): boolean =>
  /tarnova/i.test(name.normalize('NFKC').replace(/\P{L}/gu, ''));
