import { MessagesInboxScreen } from '@/messaging/inbox/MessagesInboxScreen';
import { redirectTo } from '@/navigation/redirectTo';
import type { ScreenProps } from '@/navigation/routes';
import { AuthGate } from '@/session/AuthGate';

const REDIRECT = redirectTo({ tab: 'MessagesTab', screen: 'ThreadList' });

export function ThreadListScreen(props: ScreenProps<'MessagesTab', 'ThreadList'>) {
  return (
    <AuthGate redirect={REDIRECT}>
      <MessagesInboxScreen {...props} />
    </AuthGate>
  );
}
