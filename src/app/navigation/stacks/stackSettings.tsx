import type { ReactElement } from 'react';

import type { TabPage } from '@/navigation/routes';

import { standardHeader } from '../header/headerOptions';
import { LazyPage } from '../LazyPage';
import { CoachGate } from '../wrappers/CoachGate';

/** The properties that all stacks share. */
export const stackSettings = {
  screenOptions: standardHeader,
  screenLayout: ({ children }: { children: ReactElement }) => <LazyPage>{children}</LazyPage>,
};

/** The layout of the coach pages in a stack. None of them takes parameters. */
export const coachLayoutIn = (tab: 'CoachWorkspaceTab' | 'AccountTab') =>
  function coachLayout({ route, children }: { route: { name: string }; children: ReactElement }) {
    return (
      <LazyPage>
        <CoachGate page={{ tab, screen: route.name } as TabPage}>{children}</CoachGate>
      </LazyPage>
    );
  };
