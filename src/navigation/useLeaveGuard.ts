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
    }).then((answer) => {
      if (answer) return navigation.dispatch(data.action);
      // A tab empties its stack only after another has come up: staying means coming back.
      const top = navigation.getState()?.routes.at(-1);
      if (top && navigation.getParent()?.isFocused() === false) {
        navigation.dispatch({ type: 'NAVIGATE', payload: { name: top.name, params: top.params } });
      }
    });
  });
}
