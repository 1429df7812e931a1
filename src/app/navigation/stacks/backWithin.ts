import {
  type NavigationAction,
  type NavigationState,
  StackActions,
} from '@react-navigation/native';

interface StackNavigation {
  getState: () => NavigationState;
  dispatch: (action: NavigationAction) => void;
  goBack: () => void;
}

/** Goes back in the stack. A screen that stands alone there gives way to the stack's first one. */
export function backWithin(navigation: StackNavigation, firstScreen: string): void {
  if (navigation.getState().index > 0) navigation.goBack();
  else navigation.dispatch(StackActions.replace(firstScreen));
}
