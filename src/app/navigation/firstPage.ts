import type { ContainerOpening } from './containerOpening';
import { CoachLaunchHubScreen, SearchEntryScreen } from './lazyScreens';

/**
 * Loads the code of the page that the tabs open on. Were it missing when they are first drawn, all
 * around it would be drawn twice.
 */
export async function prepareFirstPage(
  { routes }: ContainerOpening['initialState'],
  role: string | null,
): Promise<void> {
  const [route] = routes;
  const opensOnTabs = route?.name === 'Main' && !route.state && !route.params;
  if (opensOnTabs) await (role === 'coach' ? CoachLaunchHubScreen : SearchEntryScreen).prepare();
}
