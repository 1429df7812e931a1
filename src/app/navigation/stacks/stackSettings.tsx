import type { ReactElement } from 'react';

import { standardHeader } from '../header/headerOptions';
import { LazyPage } from '../LazyPage';

/** What all stacks have in common. */
export const stackSettings = {
  screenOptions: standardHeader,
  screenLayout: ({ children }: { children: ReactElement }) => <LazyPage>{children}</LazyPage>,
};
