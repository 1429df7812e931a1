import type { CoachOperationsBootstrap } from '../records/operationsRecord';

/** Where the dashboard leads. It never navigates by itself. */
export interface DashboardActions {
  openOrder: (id: string) => void;
  openOrders: () => void;
  openMessages: () => void;
  openReviews: () => void;
  openSchedule: () => void;
  openAvailability: () => void;
  openPricing: () => void;
  openWallet: () => void;
  openProfile: () => void;
  openCertification: () => void;
}

/** What each part of the dashboard is given. */
export interface DashboardPartProps {
  record: CoachOperationsBootstrap;
  actions: DashboardActions;
}
