import type { ReactElement } from 'react';

import type { TabPage } from '@/navigation/routes';

import { standardHeader } from '../header/headerOptions';
import { LazyPage } from '../LazyPage';
import { CoachGate } from '../wrappers/CoachGate';

/** What all stacks have in common. */
export const stackSettings = {
  screenOptions: standardHeader,
  screenLayout: ({ children }: { children: ReactElement }) => <LazyPage>{children}</LazyPage>,
};

/** The layout of a stack's pages for coaches, none of which takes parameters. */
export const coachLayoutIn = (tab: 'CoachWorkspaceTab' | 'AccountTab') =>
  function coachLayout({ route, children }: { route: { name: string }; children: ReactElement }) {
    return (
      <LazyPage>
        <CoachGate page={{ tab, screen: route.name } as TabPage}>{children}</CoachGate>
      </LazyPage>
    );
  };
