/** The navigation actions of the hub. The caller decides where each of them leads. */
export interface HubActions {
  openOnboarding: () => void;
  openProfile: () => void;
  openAvailability: () => void;
  openPricing: () => void;
  openOrders: () => void;
  openOrder: (id: string) => void;
  openReviews: () => void;
  openMessages: () => void;
  openSchedule: () => void;
  openWallet: () => void;
}
