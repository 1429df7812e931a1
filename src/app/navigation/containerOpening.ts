import type { NavigationContainerProps } from '@react-navigation/native';

import { followWaitingLinkLater, stateOfLink, waitingLink } from '@/navigation/incomingLinks';
import {
  createNavigationScope,
  isValidExplicitNavigationUrl,
  readNavigationRestore,
} from '@/navigation/restore/navigationRestore';
import { hasPendingPushNavigation } from '@/notifications/pushNotifications';

const STEP_TIMEOUT_MS = 1_500;

/** The user of a navigation container. A change of user or role creates a new container. */
export interface NavigationViewer {
  userId: string | null;
  role: string | null;
  sessionIdentifier: string | null;
  appVersion: string;
}

type InitialState = NonNullable<NavigationContainerProps['initialState']>;

export interface ContainerOpening {
  initialState: InitialState;
  /** Whether the user's current page is stored for the next start. */
  isRecorded: boolean;
}

/** The identity under which the user's current page is stored. */
export function restoreIdentityOf({
  userId,
  role,
  sessionIdentifier,
  appVersion,
}: NavigationViewer) {
  const scope = createNavigationScope({ userId, role, sessionSecret: sessionIdentifier });
  return { scope, role, appVersion };
}

/**
 * Returns the step's result, or the fallback if it takes too long, so that the app never waits for
 * it.
 */
function settleRestoreStep<Value>(step: Promise<Value>, fallback: Value): Promise<Value> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => resolve(fallback), STEP_TIMEOUT_MS);
    step.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

/**
 * Finds the initial page of a new container. Explicit links and tapped notifications take
 * precedence over the user's last page, which takes precedence over other links.
 */
export async function findContainerOpening(
  viewer: NavigationViewer,
  firstRoute: 'Main' | 'Auth',
): Promise<ContainerOpening> {
  const link = await settleRestoreStep(waitingLink(), undefined);
  if (link === undefined) followWaitingLinkLater();
  const fallbackState = (link && stateOfLink(link)) || { routes: [{ name: firstRoute }] };
  try {
    const identity = restoreIdentityOf(viewer);
    const isDecided =
      firstRoute === 'Auth' ||
      isValidExplicitNavigationUrl(link) ||
      // If the result is late, assume that a notification was tapped: its page must not be covered.
      (await settleRestoreStep(hasPendingPushNavigation(viewer.userId), true));
    const restored = isDecided
      ? undefined
      : await settleRestoreStep(readNavigationRestore(identity), undefined);
    return { initialState: restored ?? fallbackState, isRecorded: true };
  } catch {
    return { initialState: fallbackState, isRecorded: false };
  }
}
