import { useEffect, useId, useState } from 'react';

import { useHeldState } from '@/runtime/heldState';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import { isEnabled, PushOptIn } from './optIn/pushOptIn';
import { useOpenSystemSettings } from './optIn/useOpenSystemSettings';
import { getPushDeliveryCapability } from './push/deliveryCapability';

/** How push stands on this device, checked again at each return to the app, and the ways to turn it on. */
export function usePushOptIn() {
  const [optIn] = useState(() => new PushOptIn());
  // Several screens hold one at a time, and under one key the last would end the others' checks.
  const key = `push:opt-in:${useId()}`;
  useEffect(() => {
    void optIn.refresh();
    return mobileNetworkRuntime.subscribeForeground(key, optIn.catchUp);
  }, [optIn, key]);

  const state = useHeldState(optIn.state);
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
