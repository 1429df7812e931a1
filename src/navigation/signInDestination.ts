import { fieldsOf } from '@/domain/fields';

import type { AuthRedirect } from './routes';
import { type AnyTabPage, buildSafeInitialState } from './tabPages';

let remembered: AuthRedirect | undefined;

/**
 * Call it before a sign-in: the signed-in user gets a new navigation container, so the screen that
 * requested the sign-in no longer exists when it completes.
 */
export function rememberSignInDestination(redirect: AuthRedirect): void {
  remembered = redirect;
}

/** Call it after a failed sign-in and at sign-out. */
export function forgetSignInDestination(): void {
  remembered = undefined;
}

/** Returns the initial state of the signed-in user's navigation container, once. */
export function takeSignInDestination() {
  const redirect = remembered;
  remembered = undefined;
  return redirect && stateOfAuthRedirect(redirect);
}

function stateOfAuthRedirect({ screen, params: target }: AuthRedirect) {
  if (!target) return { routes: [{ name: screen }] };
  const page = { tab: target.screen, ...target.params };
  return buildSafeInitialState(page, pagesBelow(page));
}

/** Going back from a booking opens its coach, and from there the search that found the coach. */
function pagesBelow({ tab, screen, params }: AnyTabPage) {
  const { search, coachId } = fieldsOf(params);
  const pages = [];
  if (tab === 'SearchTab' && search !== undefined) {
    pages.push({ name: 'SearchResults', params: fieldsOf(search) });
  }
  if (screen === 'BookingWizard' && coachId !== undefined) {
    pages.push({ name: 'CoachDetail', params: { id: coachId, search } });
  }
  return pages;
}
