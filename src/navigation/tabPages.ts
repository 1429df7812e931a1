import type { NavigationState, PartialRoute, PartialState, Route } from '@react-navigation/native';

import { FIRST_SCREENS, type TabName, TABS } from './routes';

/** What every `TabPage` is, for code that reads one out of a link or a stored record. */
export interface AnyTabPage {
  tab: TabName;
  screen?: string | undefined;
  params?: object | undefined;
}

type StateToOpen = PartialState<NavigationState>;

function firstScreenOf(tab: TabName): string | undefined {
  return tab === 'CoachScheduleTab' ? undefined : FIRST_SCREENS[tab];
}

/** The stack of a tab; it has a key only once it has been shown. */
export function stackOfTab(root: NavigationState | undefined, tab: TabName) {
  const tabs = root?.routes.find(({ name }) => name === 'Main')?.state;
  return tabs?.routes.find(({ name }) => name === tab)?.state;
}

/** The moves that open a page from anywhere, with the first screen of its tab beneath it. */
export function movesToTabPage(page: AnyTabPage, root: NavigationState | undefined) {
  const { tab, screen, params } = page;
  const stack = stackOfTab(root, tab);
  const closesPages = screen === firstScreenOf(tab) && stack?.key && stack.routes.length > 1;
  if (!closesPages) return [nestedMove(page)];
  // A nested move would close them past their leave guards: only one sent to the stack asks those.
  const back = {
    type: 'NAVIGATE',
    payload: { name: screen, params, pop: true },
    target: stack.key,
  };
  return [nestedMove({ tab }), back];
}

function nestedMove({ tab, screen, params }: AnyTabPage) {
  // A first screen that is open already is gone back to, never opened twice. Any other screen opens
  // above what is there, which may hold something that its user has begun.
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

/** The state of an app that opens on a page, above its tab's first screen and any pages between. */
export function stateAtTabPage(
  { tab, screen, params }: AnyTabPage,
  between: Page[] = [],
): StateToOpen {
  const stack =
    screen === undefined ? {} : { state: stackAt(screen, params, firstScreenOf(tab), between) };
  const routes = TABS.map((name) => (name === tab ? { name, ...stack } : { name }));
  const tabs = { stale: true, index: TABS.indexOf(tab), routes } satisfies StateToOpen;
  return { stale: true, index: 0, routes: [{ name: 'Main', state: tabs }] };
}
