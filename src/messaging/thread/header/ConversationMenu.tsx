/*
 * Shows a header button that opens a dialog and runs the chosen action on the conversation's
 * thread. Blocking asks for a confirmation first, while archiving leaves the screen at once. Both
 * then send a request, and after a success they offer an undo that calls the same function with
 * the opposite value.
 */
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { useDialog } from '@/ui/overlays/DialogProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

import { blockThreadUser, updateThreadPreferences } from '../../messagesApi';
import { ownThreadChanges } from '../../ownThreadChanges';
import type { Conversation } from '../Conversation';
import { useFailureToast } from '../useFailureToast';
import { useReport } from '../useReport';

interface ConversationMenuProps {
  conversation: Conversation;
  name: string;
  hasBookings: boolean;
  onLeave: () => void;
}

/** The header's button for reporting, blocking and archiving. */
export function ConversationMenu({
  conversation,
  name,
  hasBookings,
  onLeave,
}: ConversationMenuProps) {
  const { t } = useI18n();
  const { ask } = useDialog();
  const { show } = useToast();
  const attempt = useFailureToast();
  const reportAbout = useReport();
  const { threadId, visit } = conversation;
  const cancelLabel = t('common.cancel');
  const blocking = {
    label: t('messages.safety.block'),
    value: 'block',
    style: 'destructive',
  } as const;

  const offerUndo = (message: string, undo: () => Promise<void>) =>
    show(message, 'info', { label: t('common.undo'), onPress: () => void undo() });

  const report = () => reportAbout(threadId);

  async function block() {
    const isSure = await ask({
      title: t('messages.safety.blockTitle'),
      message: t(hasBookings ? 'messages.safety.blockActiveOrder' : 'messages.safety.blockBody'),
      actions: [blocking],
      cancelLabel,
    });
    if (isSure) await setBlocked(true);
  }

  // A failed request ends here, without an undo or a reload. The undo passes false, so it reloads
  // the thread but offers no further undo.
  async function setBlocked(blocked: boolean) {
    if (!(await attempt(blockThreadUser(threadId, blocked)))) return;
    if (blocked) offerUndo(fill(t('messages.safety.blocked'), { name }), () => setBlocked(false));
    await visit.load();
  }

  async function archive() {
    // Falls back to this thread alone while no page is loaded. The request names one thread, but
    // the notification names all the related ones.
    const threadIds = visit.record.read().data?.relatedThreadIds ?? [threadId];
    const setArchived = async (archived: boolean) => {
      if (!(await attempt(updateThreadPreferences(threadId, { archived })))) return;
      ownThreadChanges.notify({ threadIds, change: archived ? 'archived' : 'restored' });
      if (archived) offerUndo(t('messages.archived'), () => setArchived(false));
    };
    // Leaves before the request is answered, so its result can only appear as a toast.
    onLeave();
    await setArchived(true);
  }

  async function open() {
    const choice = await ask({
      title: name,
      actions: [
        { label: t('messages.safety.report'), value: 'report' },
        blocking,
        { label: t('messages.archive'), value: 'archive' },
      ],
      cancelLabel,
    });
    // The values of the dialog's actions must match these keys: 'archive' calls archive(). A
    // dismissed dialog gives no choice and runs nothing.
    if (choice) await { report, block, archive }[choice]();
  }

  return (
    <IconButton icon="ellipsis-horizontal" label={t('messages.more')} onPress={() => void open()} />
  );
}
