/** Where screens report product events. No analytics service is connected: nothing is recorded. */
export function trackMobileEvent(
  _name: string,
  _properties?: Readonly<Record<string, string | number | boolean | undefined>>,
): void {}
