import type { Translate } from '@/i18n/I18nProvider';

import type { MessageThread } from './messageTypes';

/** A person without a name is called by their role in the thread. */
export function counterpartName(
  thread: Pick<MessageThread, 'counterpart' | 'viewerRole'> | undefined,
  t: Translate,
): string {
  const name = thread?.counterpart.displayName.trim();
  if (name && name !== '—') return name;
  return t(
    thread?.viewerRole === 'coach' ? 'messages.counterpartStudent' : 'messages.counterpartCoach',
  );
}
