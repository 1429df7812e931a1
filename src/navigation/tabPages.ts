import type { NavigationState, PartialRoute, PartialState, Route } from '@react-navigation/native';

import { FIRST_SCREENS, type TabName, TABS } from './routes';

/** An unchecked `TabPage`, for pages from a link or a stored record. */
export interface AnyTabPage {
  tab: TabName;
  screen?: string | undefined;
  params?: object | undefined;
}

type StateToOpen = PartialState<NavigationState>;

function firstScreenOf(tab: TabName): string | undefined {
  return tab === 'CoachScheduleTab' ? undefined : FIRST_SCREENS[tab];
}

/** The stack of a tab. It has a key only if it has been shown before. */
export function stackOfTab(root: NavigationState | undefined, tab: TabName) {
  const tabs = root?.routes.find(({ name }) => name === 'Main')?.state;
  return tabs?.routes.find(({ name }) => name === tab)?.state;
}

/** Returns the navigation actions that open a page, with the first screen of its tab below it. */
export function actionsToTabPage(page: AnyTabPage, root: NavigationState | undefined) {
  const { tab, screen, params } = page;
  const stack = stackOfTab(root, tab);
  const closesPages = screen === firstScreenOf(tab) && stack?.key && stack.routes.length > 1;
  if (!closesPages) return [nestedAction(page)];
  // A nested action would close pages without asking about unsaved changes; only an action that
  // targets the stack asks.
  const back = {
    type: 'NAVIGATE',
    payload: { name: screen, params, pop: true },
    target: stack.key,
  };
  return [nestedAction({ tab }), back];
}

function nestedAction({ tab, screen, params }: AnyTabPage) {
  // If the first screen is already open, go back to it instead of opening it twice. Open any other
  // screen above the current ones, which may contain unsaved work.
  const pop = screen === firstScreenOf(tab);
  const target = screen === undefined ? undefined : { screen, params, initial: false, pop };
  return {
    type: 'NAVIGATE',
    payload: { name: 'Main', params: { screen: tab, params: target }, pop: true },
  };
}

type Page = PartialRoute<Route<string>>;

function stackAt(
  screen: string,
  params: object | undefined,
  firstScreen: string | undefined,
  between: Page[],
) {
  const routes: Page[] = [...between, params ? { name: screen, params } : { name: screen }];
  if (firstScreen !== undefined && firstScreen !== screen) routes.unshift({ name: firstScreen });
  return { stale: true, index: routes.length - 1, routes } satisfies StateToOpen;
}

/**
 * Builds the initial state that opens a page, above its tab's first screen and the pages between
 * them.
 */
export function buildSafeInitialState(
  { tab, screen, params }: AnyTabPage,
  between: Page[] = [],
): StateToOpen {
  const stack =
    screen === undefined ? {} : { state: stackAt(screen, params, firstScreenOf(tab), between) };
  const routes = TABS.map((name) => (name === tab ? { name, ...stack } : { name }));
  const tabs = { stale: true, index: TABS.indexOf(tab), routes } satisfies StateToOpen;
  return { stale: true, index: 0, routes: [{ name: 'Main', state: tabs }] };
}
