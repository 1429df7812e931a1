import { useEffect } from 'react';

import type { RootScreenProps } from '@/navigation/routes';
import { onHardwareBack } from '@/platform/hardwareBack';
import { AuthScreen } from '@/session/signIn/AuthScreen';

import { backWithin } from '../stacks/backWithin';

/** The phone's back action does what the header's does, also where the sign-in stands alone. */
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
