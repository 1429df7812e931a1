import { FIRST_SCREENS, type StackTab, type TabPage } from './routes';

export interface TabHomePlan {
  target: TabPage;
  /** Only present if the stack has been shown before. */
  resetAction?: ReturnType<typeof resetToFirstScreen>;
}

/** Creates the action that removes all screens but the first from a tab's stack. */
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
