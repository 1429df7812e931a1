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

/** Goes back in the stack, or replaces its only screen with the stack's first screen. */
export function backWithin(navigation: StackNavigation, firstScreen: string): void {
  if (navigation.getState().index > 0) navigation.goBack();
  else navigation.dispatch(StackActions.replace(firstScreen));
}
