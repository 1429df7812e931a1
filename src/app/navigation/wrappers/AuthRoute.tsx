import { useEffect } from 'react';

import type { RootScreenProps } from '@/navigation/routes';
import { onHardwareBack } from '@/platform/hardwareBack';
import { AuthScreen } from '@/session/signIn/AuthScreen';

import { backWithin } from '../stacks/backWithin';

/**
 * Makes the phone's back action work like the header's back button, even when this is the only
 * screen.
 */
export function AuthRoute(props: RootScreenProps<'Auth'>) {
  const { navigation } = props;
  useEffect(
    () =>
      onHardwareBack(() => {
        if (!navigation.isFocused()) return false;
        backWithin(navigation, 'Main');
        return true;
      }),
    [navigation],
  );
  return <AuthScreen {...props} />;
}
