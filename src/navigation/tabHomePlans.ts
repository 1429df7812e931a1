import { FIRST_SCREENS, type StackTab, type TabPage } from './routes';

export interface TabHomePlan {
  target: TabPage;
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

function homePlan(target: TabPage & { tab: StackTab }, stackKey: string | undefined): TabHomePlan {
  return stackKey ? { target, resetAction: resetToFirstScreen(target.tab, stackKey) } : { target };
}

export function getAccountTabHomePlan(stackKey?: string): TabHomePlan {
  return homePlan({ tab: 'AccountTab', screen: FIRST_SCREENS.AccountTab }, stackKey);
}

export function getMessagesTabHomePlan(stackKey?: string): TabHomePlan {
  return homePlan({ tab: 'MessagesTab', screen: FIRST_SCREENS.MessagesTab }, stackKey);
}
