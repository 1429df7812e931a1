import { FIRST_SCREENS, type StackTab } from './routes';

export interface TabHomePlan {
  target: { tab: StackTab; screen: string };
  /** There is one only for a stack that has been shown already. */
  resetAction?: ReturnType<typeof resetToFirstScreen>;
}

/** Leaves the tab's first screen alone in the tab's stack, which is named by its key. */
export function resetToFirstScreen(tab: StackTab, stackKey: string) {
  return {
    type: 'RESET',
    payload: { index: 0, routes: [{ name: FIRST_SCREENS[tab] }] },
    target: stackKey,
  };
}

function homePlan(tab: StackTab, stackKey: string | undefined): TabHomePlan {
  const target = { tab, screen: FIRST_SCREENS[tab] };
  return stackKey ? { target, resetAction: resetToFirstScreen(tab, stackKey) } : { target };
}

export function getAccountTabHomePlan(stackKey?: string): TabHomePlan {
  return homePlan('AccountTab', stackKey);
}

export function getMessagesTabHomePlan(stackKey?: string): TabHomePlan {
  return homePlan('MessagesTab', stackKey);
}
