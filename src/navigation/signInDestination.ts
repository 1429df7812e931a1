import { fieldsOf } from '@/domain/fields';

import type { AuthRedirect } from './routes';
import { type AnyTabPage, stateAtTabPage } from './tabPages';

let remembered: AuthRedirect | undefined;

/**
 * Call it before a sign-in: the signed-in user gets a new navigation container, and what asked for
 * the sign-in is gone by the time that the call returns.
 */
export function rememberSignInDestination(redirect: AuthRedirect): void {
  remembered = redirect;
}

/** Call it after a sign-in that failed, and at sign-out. */
export function forgetSignInDestination(): void {
  remembered = undefined;
}

/** The state that the signed-in user's container opens with; there is none the second time. */
export function takeSignInDestination() {
  const redirect = remembered;
  remembered = undefined;
  return redirect && stateOfAuthRedirect(redirect);
}

function stateOfAuthRedirect({ screen, params: target }: AuthRedirect) {
  if (!target) return { routes: [{ name: screen }] };
  const page = { tab: target.screen, ...target.params };
  return stateAtTabPage(page, pagesBelow(page));
}

/** Back from a booking leads to its coach, and from there to the search that found the coach. */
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
