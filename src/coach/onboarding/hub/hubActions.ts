/** What the hub opens. It knows nothing of where these lead. */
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
