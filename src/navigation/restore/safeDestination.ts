import { fieldsOf, oneOf } from '@/domain/fields';

import { FIRST_SCREENS, type TabPage } from '../routes';
import { hasUnstorableParts, selectStorableSearch } from '../searchRouteParams';

const NAVIGATION_RESTORE_MAX_DEPTH = 8;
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
  /** Whether a user is signed in. */
  authenticated: boolean;
}

interface ValidRoute {
  name: string;
  params?: unknown;
  state?: ValidState;
}

interface ValidState {
  routes: readonly ValidRoute[];
  index?: number;
}

function isValidRoute(route: unknown, depth: number): route is ValidRoute {
  const { name, state } = fieldsOf(route);
  return typeof name === 'string' && (state === undefined || isValidState(state, depth + 1));
}

function isValidState(state: unknown, depth = 0): state is ValidState {
  const { routes, index = 0 } = fieldsOf(state);
  if (depth > NAVIGATION_RESTORE_MAX_DEPTH || !Array.isArray(routes) || routes.length > MAX_ROUTES)
    return false;
  return (
    Number.isInteger(index) &&
    routes[Number(index)] !== undefined &&
    routes.every((route) => isValidRoute(route, depth))
  );
}

function focusedRoute(state: ValidState | undefined): ValidRoute | undefined {
  return state?.routes[state.index ?? 0];
}

/**
 * Selects the page to open at the next start. It never shows a single order, conversation or form,
 * so this may be a parent of the open page. Returns undefined when there is none, for example on a
 * tab that the user's role does not have, or while a page covers the tabs.
 */
export function selectSafeNavigationDestination(
  state: unknown,
  { role, authenticated }: Viewer,
): TabPage | undefined {
  const main = isValidState(state) ? focusedRoute(state) : undefined;
  const tab = main?.name === 'Main' ? focusedRoute(main.state) : undefined;
  const screen = focusedRoute(tab?.state);

  if (tab?.name === 'SearchTab') {
    // Without its keyword and dates, a search would find other coaches. The form lists it whole.
    if (screen?.name !== 'SearchResults' || hasUnstorableParts(screen.params)) {
      return { tab: 'SearchTab', screen: 'SearchEntry' };
    }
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
