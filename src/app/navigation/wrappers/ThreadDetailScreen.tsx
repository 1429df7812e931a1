import { useMemo } from 'react';

import { directThreadDestination } from '@/navigation/directThreadDestination';
import { MessageThreadScreen } from '@/navigation/notYetBuilt';
import type { AuthRedirect, ScreenProps } from '@/navigation/routes';
import { AuthGate } from '@/session/AuthGate';

export function ThreadDetailScreen({
  navigation,
  route,
}: ScreenProps<'MessagesTab', 'ThreadDetail'>) {
  const { params } = route;
  const redirect = useMemo<AuthRedirect>(
    () => ({
      screen: 'Main',
      params: { screen: 'MessagesTab', params: directThreadDestination(params) },
    }),
    [params],
  );
  return (
    <AuthGate redirect={redirect}>
      <MessageThreadScreen key={params.id} navigation={navigation} route={route} />
    </AuthGate>
  );
}
