import type { CoachOperationsBootstrap } from '../records/operationsRecord';

/** The navigation of the dashboard. The dashboard itself never navigates. */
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

/** The props of each section of the dashboard. */
export interface DashboardPartProps {
  record: CoachOperationsBootstrap;
  actions: DashboardActions;
}
