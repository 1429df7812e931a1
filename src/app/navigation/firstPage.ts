import { oneOf } from '@/domain/fields';
import { type TabName, TABS } from '@/navigation/routes';

import type { ContainerOpening } from './containerOpening';
import {
  AccountDashboardScreen,
  CoachLaunchHubScreen,
  CoachScheduleScreen,
  OrdersListScreen,
  SavedListScreen,
  SearchEntryScreen,
  ThreadListScreen,
} from './lazyScreens';

const FIRST_PAGES: Record<TabName, { prepare: () => Promise<void> }> = {
  CoachWorkspaceTab: CoachLaunchHubScreen,
  CoachScheduleTab: CoachScheduleScreen,
  SearchTab: SearchEntryScreen,
  SavedTab: SavedListScreen,
  BookingsTab: OrdersListScreen,
  MessagesTab: ThreadListScreen,
  AccountTab: AccountDashboardScreen,
};

/**
 * Loads the code of the first page of the tab that the app opens. Returns whether all code that the
 * app renders first is then loaded, which is not the case if another page covers that one.
 */
export async function prepareFirstPage(
  { routes: [route] }: ContainerOpening['initialState'],
  role: string | null,
): Promise<boolean> {
  if (route?.name !== 'Main') return true;
  const tabs = route.state;
  const open = tabs?.routes[tabs.index ?? 0];
  const defaultTab = role === 'coach' ? 'CoachWorkspaceTab' : 'SearchTab';
  await FIRST_PAGES[oneOf(TABS, open?.name) ?? defaultTab].prepare();
  return (open?.state?.routes.length ?? 1) === 1;
}
