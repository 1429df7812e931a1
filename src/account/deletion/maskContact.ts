/** Enough of an e-mail address or a phone number for its owner to know it. */
export function maskContact(value: string): string {
  const at = value.indexOf('@');
  if (at > 0) return `${value.slice(0, Math.min(2, at))}***${value.slice(at)}`;
  return `${value.slice(0, 4)}••••${value.slice(-3)}`;
}
