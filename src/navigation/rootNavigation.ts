import { createNavigationContainerRef } from '@react-navigation/native';

import type { AuthRedirect, RootStackParamList, TabPage } from './routes';
import { resetToFirstScreen } from './tabHomePlans';
import { type AnyTabPage, movesToTabPage, stackOfTab } from './tabPages';

/** The app's navigation, for code outside any screen. Ready only while a container is mounted. */
export const rootNavigationRef = createNavigationContainerRef<RootStackParamList>();

/** Puts the sign-in screen on top of the current one. */
export function navigateToAuth(redirect: AuthRedirect): void {
  if (rootNavigationRef.isReady()) rootNavigationRef.navigate('Auth', { redirect });
}

/**
 * Puts the sign-in screen in the place of a screen that needs a signed-in user. The app may have
 * opened on that screen: then it happens as soon as it can, unless the returned function is called.
 */
export function replaceWithAuth(redirect: AuthRedirect): () => void {
  const replace = () =>
    rootNavigationRef.reset({ index: 0, routes: [{ name: 'Auth', params: { redirect } }] });
  if (!rootNavigationRef.isReady()) return rootNavigationRef.addListener('ready', replace);
  replace();
  return () => undefined;
}

/** Opens a page from anywhere, above the first screen of its tab. */
export function openTabPage(page: TabPage): void {
  openAnyTabPage(page);
}

/** The same for a page that was read out of a link. Tells whether there was a navigation to ask. */
export function openAnyTabPage(page: AnyTabPage): boolean {
  if (!rootNavigationRef.isReady()) return false;
  for (const move of movesToTabPage(page, rootNavigationRef.getRootState())) {
    rootNavigationRef.dispatch(move);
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
 * Takes the coach and the wizard of a paid booking off the search tab, and tells whether it could.
 * The saved tab goes back to its start too, if it holds a wizard.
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
