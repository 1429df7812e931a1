import { MessageThreadScreen } from '@/messaging/thread/MessageThreadScreen';
import { directThreadDestination } from '@/navigation/directThreadDestination';
import type { ScreenProps } from '@/navigation/routes';
import { AuthGate } from '@/session/AuthGate';

export function ThreadDetailScreen({
  navigation,
  route,
}: ScreenProps<'MessagesTab', 'ThreadDetail'>) {
  const { params } = route;
  return (
    <AuthGate
      redirect={{
        screen: 'Main',
        params: { screen: 'MessagesTab', params: directThreadDestination(params) },
      }}
    >
      <MessageThreadScreen navigation={navigation} route={route} />
    </AuthGate>
  );
}
