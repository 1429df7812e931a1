import { createNavigationContainerRef } from '@react-navigation/native';

import type { AuthRedirect, RootStackParamList, TabPage } from './routes';
import { resetToFirstScreen } from './tabHomePlans';
import { type AnyTabPage, actionsToTabPage, stackOfTab } from './tabPages';

/**
 * The app's navigation, for code outside of screens. It is ready only while a container is mounted.
 */
export const rootNavigationRef = createNavigationContainerRef<RootStackParamList>();

/** Opens the sign-in screen above the current one. */
export function navigateToAuth(redirect: AuthRedirect): void {
  if (rootNavigationRef.isReady()) rootNavigationRef.navigate('Auth', { redirect });
}

/**
 * Replaces a screen that needs a signed-in user with the sign-in screen. If the navigation is not
 * ready yet, because the app opened on that screen, this happens later, unless the returned
 * function is called.
 */
export function replaceWithAuth(redirect: AuthRedirect): () => void {
  const replace = () =>
    rootNavigationRef.reset({ index: 0, routes: [{ name: 'Auth', params: { redirect } }] });
  if (!rootNavigationRef.isReady()) return rootNavigationRef.addListener('ready', replace);
  replace();
  return () => undefined;
}

/** Opens a page above the first screen of its tab. */
export function openTabPage(page: TabPage): void {
  openAnyTabPage(page);
}

/** Opens a page from a link or a stored record. Returns false if the navigation is not ready. */
export function openAnyTabPage(page: AnyTabPage): boolean {
  if (!rootNavigationRef.isReady()) return false;
  for (const action of actionsToTabPage(page, rootNavigationRef.getRootState())) {
    rootNavigationRef.dispatch(action);
  }
  return true;
}

export function openNotificationCenter(): void {
  openTabPage({ tab: 'AccountTab', screen: 'NotificationCenter' });
}

export function openCoachWorkspace(): void {
  openTabPage({ tab: 'CoachWorkspaceTab', screen: 'CoachWorkspaceHome' });
}

/**
 * Removes the coach and the booking wizard of a paid booking from the search tab. Returns whether
 * that was possible. The saved tab is reset too if it contains a booking wizard.
 */
export function resetCompletedBookingSearchHistory(): boolean {
  if (!rootNavigationRef.isReady()) return false;
  const root = rootNavigationRef.getRootState();
  const saved = stackOfTab(root, 'SavedTab');
  if (saved?.key && saved.routes.some(({ name }) => name === 'BookingWizard')) {
    rootNavigationRef.dispatch(resetToFirstScreen('SavedTab', saved.key));
  }
  const search = stackOfTab(root, 'SearchTab');
  if (!search?.key) return false;
  rootNavigationRef.dispatch(resetToFirstScreen('SearchTab', search.key));
  return true;
}
