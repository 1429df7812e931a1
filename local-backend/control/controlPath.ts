/**
 * Holds the path prefix and success response that control routes share.
 */
export const ROOT = '/__control';

export const done = () => Response.json({ ok: true });
