/*
 * Maps the actions of the account home to their pages, and reports each press before opening the
 * page.
 */
import { openTabPage } from '@/navigation/rootNavigation';
import type { TabPage } from '@/navigation/routes';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

/**
 * The keys are also sent as `action_type`, so renaming one changes the tracked events. `satisfies`
 * checks the pages but keeps the exact keys for `keyof`.
 */
const PAGES = {
  points: { tab: 'AccountTab', screen: 'Points' },
  saved: { tab: 'SavedTab', screen: 'SavedList' },
  invite: { tab: 'AccountTab', screen: 'Invite' },
  edit_profile: { tab: 'AccountTab', screen: 'EditProfile' },
  wallet: { tab: 'AccountTab', screen: 'CoachWallet' },
  coach_public_profile: { tab: 'AccountTab', screen: 'CoachProfileManagement' },
} satisfies Record<string, TabPage>;

/** Opens a page from the account home and tracks the event. */
export function openFromHome(action: keyof typeof PAGES): void {
  trackMobileEvent('account_action_clicked', { action_type: action });
  openTabPage(PAGES[action]);
}
