const UUID_1_TO_5 = /^[0-9a-f]{8}-[0-9a-f]{4}-[1-5][0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/;

/**
 * Returns the id in lower case, or null if it is not a valid id of a thread, order or notification.
 */
export function normalizeMessageThreadResourceId(value: unknown): string | null {
  if (typeof value !== 'string') return null;
  const id = value.toLowerCase();
  return UUID_1_TO_5.test(id) ? id : null;
}
