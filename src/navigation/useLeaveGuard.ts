import { useNavigation, usePreventRemove } from '@react-navigation/native';

import { useDialog } from '@/ui/overlays/DialogProvider';

interface LeaveQuestion {
  title: string;
  message: string;
  stayLabel: string;
  leaveLabel: string;
}

/** Asks before the screen is removed while it has unsaved changes. */
export function useLeaveGuard(
  hasUnsavedChanges: boolean,
  question: LeaveQuestion,
  onLeave: () => void = () => undefined,
): void {
  const navigation = useNavigation();
  const { ask } = useDialog();
  usePreventRemove(hasUnsavedChanges, ({ data }) => {
    const { title, message, stayLabel, leaveLabel } = question;
    void ask({
      title,
      message,
      cancelLabel: stayLabel,
      actions: [{ label: leaveLabel, value: 'leave', style: 'destructive' }],
    }).then((answer) => {
      if (answer) {
        onLeave();
        return navigation.dispatch(data.action);
      }
      // A tab resets its stack only after another tab is shown, so staying means navigating back.
      const top = navigation.getState()?.routes.at(-1);
      if (top && navigation.getParent()?.isFocused() === false) {
        navigation.dispatch({ type: 'NAVIGATE', payload: { name: top.name, params: top.params } });
      }
    });
  });
}
