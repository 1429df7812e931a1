/** Shortens an e-mail address or a phone number so that only its owner recognizes it. */
export function maskContact(value: string): string {
  const at = value.indexOf('@');
  if (at > 0) return `${value.slice(0, Math.min(2, at))}***${value.slice(at)}`;
  return `${value.slice(0, 4)}••••${value.slice(-3)}`;
}
