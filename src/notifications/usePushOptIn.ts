import { useEffect, useEffectEvent, useId, useState } from 'react';

import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { useObservableState } from '@/runtime/ObservableState';

import { isEnabled, PushOptIn } from './optIn/PushOptIn';
import { useOpenSystemSettings } from './optIn/useOpenSystemSettings';
import { getPushDeliveryCapability } from './push/deliveryCapability';

/**
 * Returns the state of push notifications on this device, and functions to enable them. The state
 * is checked again on each return to the app. With `isDeclined`, that check never enables push by
 * itself.
 */
export function usePushOptIn({ isDeclined = false } = {}) {
  const [optIn] = useState(() => new PushOptIn());
  // Several screens can use this hook at the same time, and a shared key would let the last one
  // replace the checks of the others.
  const key = `push:opt-in:${useId()}`;
  const catchUp = useEffectEvent(() => optIn.catchUp(isDeclined));
  useEffect(() => {
    void optIn.refresh();
    return mobileNetworkRuntime.subscribeForeground(key, () => catchUp());
  }, [optIn, key]);

  const state = useObservableState(optIn.state);
  return {
    ...state,
    enabled: isEnabled(state),
    enable: optIn.enable,
    refresh: optIn.refresh,
    openSystemSettings: useOpenSystemSettings(),
    deliveryCapability: getPushDeliveryCapability(),
  };
}

export type PushOptInState = ReturnType<typeof usePushOptIn>;
