import type { NavigationContainerProps } from '@react-navigation/native';

import { followWaitingLinkLater, stateOfLink, waitingLink } from '@/navigation/incomingLinks';
import {
  createNavigationScope,
  isValidExplicitNavigationUrl,
  readNavigationRestore,
} from '@/navigation/restore/navigationRestore';
import { hasPendingPushNavigation } from '@/notifications/pushNotifications';

const LONGEST_STEP_MS = 1_500;

/** Whom a navigation container is for. It lasts as long as user and role stay. */
export interface NavigationViewer {
  userId: string | null;
  role: string | null;
  sessionIdentifier: string | null;
  appVersion: string;
}

type InitialState = NonNullable<NavigationContainerProps['initialState']>;

export interface ContainerOpening {
  initialState: InitialState;
  /** False when the user's pages must not be recorded. */
  isRecorded: boolean;
}

/** What the user's pages are recorded under. */
export function restoreIdentityOf({
  userId,
  role,
  sessionIdentifier,
  appVersion,
}: NavigationViewer) {
  const scope = createNavigationScope({ userId, role, sessionSecret: sessionIdentifier });
  return { scope, role, appVersion };
}

/** The step's outcome, or the fallback once it takes too long: the app must not wait for it. */
function settleRestoreStep<Value>(step: Promise<Value>, fallback: Value): Promise<Value> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => resolve(fallback), LONGEST_STEP_MS);
    step.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

/**
 * Finds the page that a new container opens with. A link that names its page well, or a tapped
 * notification, comes before the page that the user left; every other link comes after it.
 */
export async function findContainerOpening(
  viewer: NavigationViewer,
  firstRoute: 'Main' | 'Auth',
): Promise<ContainerOpening> {
  const link = await settleRestoreStep(waitingLink(), undefined);
  if (link === undefined) followWaitingLinkLater();
  const unrestored = (link && stateOfLink(link)) || { routes: [{ name: firstRoute }] };
  try {
    const recordedAs = restoreIdentityOf(viewer);
    const isDecided =
      firstRoute === 'Auth' ||
      isValidExplicitNavigationUrl(link) ||
      // A slow answer may hide a tap, whose page must not be covered.
      (await settleRestoreStep(hasPendingPushNavigation(), true));
    const restored = isDecided
      ? undefined
      : await settleRestoreStep(readNavigationRestore(recordedAs), undefined);
    return { initialState: restored ?? unrestored, isRecorded: true };
  } catch {
    return { initialState: unrestored, isRecorded: false };
  }
}
