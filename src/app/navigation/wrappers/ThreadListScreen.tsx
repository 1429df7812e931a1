import { MessagesInboxScreen } from '@/navigation/notYetBuilt';
import type { AuthRedirect, ScreenProps } from '@/navigation/routes';
import { AuthGate } from '@/session/AuthGate';

const REDIRECT: AuthRedirect = {
  screen: 'Main',
  params: { screen: 'MessagesTab', params: { screen: 'ThreadList' } },
};

export function ThreadListScreen(props: ScreenProps<'MessagesTab', 'ThreadList'>) {
  return (
    <AuthGate redirect={REDIRECT}>
      <MessagesInboxScreen {...props} />
    </AuthGate>
  );
}
