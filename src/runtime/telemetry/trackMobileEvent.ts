/**
 * Screens report product events here. No analytics service is connected, so nothing is recorded.
 */
export function trackMobileEvent(
  _name: string,
  _properties?: Readonly<Record<string, string | number | boolean | undefined>>,
): void {}
