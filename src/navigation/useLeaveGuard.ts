import { useNavigation, usePreventRemove } from '@react-navigation/native';

import { useDialog } from '@/ui/overlays/DialogProvider';

interface LeaveQuestion {
  title: string;
  message: string;
  stayLabel: string;
  leaveLabel: string;
}

/** While there are unsaved changes, whatever would remove the screen asks first. */
export function useLeaveGuard(hasUnsavedChanges: boolean, question: LeaveQuestion): void {
  const navigation = useNavigation();
  const { ask } = useDialog();
  usePreventRemove(hasUnsavedChanges, ({ data }) => {
    const { title, message, stayLabel, leaveLabel } = question;
    void ask({
      title,
      message,
      cancelLabel: stayLabel,
      actions: [{ label: leaveLabel, value: 'leave', style: 'destructive' }],
    }).then((answer) => answer && navigation.dispatch(data.action));
  });
}
