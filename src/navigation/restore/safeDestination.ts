import { fieldsOf, oneOf } from '@/domain/fields';

import { FIRST_SCREENS, type TabPage } from '../routes';
import { selectStorableSearch } from '../searchRouteParams';

const MAX_DEPTH = 8;
const MAX_ROUTES = 16;

const SAFE_ACCOUNT_SCREENS = [
  'ProfileDashboard',
  'Language',
  'Currency',
  'Settings',
  'AboutTarnova',
  'LegalHub',
  'Points',
  'Invite',
  'NotificationCenter',
] as const;

interface Viewer {
  role: string | null;
  /** Somebody is signed in. */
  authenticated: boolean;
}

interface SoundRoute {
  name: string;
  params?: unknown;
  state?: SoundState;
}

interface SoundState {
  routes: readonly SoundRoute[];
  index?: number;
}

function isSoundRoute(route: unknown, depth: number): route is SoundRoute {
  const { name, state } = fieldsOf(route);
  return typeof name === 'string' && (state === undefined || isSoundState(state, depth + 1));
}

function isSoundState(state: unknown, depth = 0): state is SoundState {
  const { routes, index = 0 } = fieldsOf(state);
  if (depth > MAX_DEPTH || !Array.isArray(routes) || routes.length > MAX_ROUTES) return false;
  return (
    Number.isInteger(index) &&
    routes[Number(index)] !== undefined &&
    routes.every((route) => isSoundRoute(route, depth))
  );
}

function focusedRoute(state: SoundState | undefined): SoundRoute | undefined {
  return state?.routes[state.index ?? 0];
}

/**
 * The page to open at the next start instead of the one that is open now: never one that shows a
 * single order, conversation or form. Gives nothing where there is none, as for a tab that is not
 * the viewer's, or while a page lies over the tabs.
 */
export function selectSafeNavigationDestination(
  state: unknown,
  { role, authenticated }: Viewer,
): TabPage | undefined {
  const main = isSoundState(state) ? focusedRoute(state) : undefined;
  const tab = main?.name === 'Main' ? focusedRoute(main.state) : undefined;
  const screen = focusedRoute(tab?.state);

  if (tab?.name === 'SearchTab') {
    if (screen?.name !== 'SearchResults') return { tab: 'SearchTab', screen: 'SearchEntry' };
    const params = selectStorableSearch(screen.params);
    return { tab: 'SearchTab', screen: 'SearchResults', ...(params && { params }) };
  }
  if (!authenticated) return undefined;
  switch (tab?.name) {
    case 'SavedTab':
      return role === 'student_parent' ? { tab: 'SavedTab', screen: 'SavedList' } : undefined;
    case 'BookingsTab':
      return { tab: 'BookingsTab', screen: 'OrdersList' };
    case 'MessagesTab':
      return { tab: 'MessagesTab', screen: 'ThreadList' };
    case 'CoachWorkspaceTab':
      return role === 'coach'
        ? { tab: 'CoachWorkspaceTab', screen: 'CoachWorkspaceHome' }
        : undefined;
    case 'CoachScheduleTab':
      return role === 'coach' ? { tab: 'CoachScheduleTab' } : undefined;
    case 'AccountTab': {
      const safe = oneOf(SAFE_ACCOUNT_SCREENS, screen?.name);
      return { tab: 'AccountTab', screen: safe ?? FIRST_SCREENS.AccountTab };
    }
    default:
      return undefined;
  }
}
