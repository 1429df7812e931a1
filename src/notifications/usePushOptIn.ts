import { useEffect, useEffectEvent, useId, useState } from 'react';

import { useHeldState } from '@/runtime/heldState';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import { isEnabled, PushOptIn } from './optIn/pushOptIn';
import { useOpenSystemSettings } from './optIn/useOpenSystemSettings';
import { getPushDeliveryCapability } from './push/deliveryCapability';

/**
 * How push stands on this device, checked again at each return to the app, and the ways to turn it on.
 * Whoever has declined it gets it only by turning it on.
 */
export function usePushOptIn({ isDeclined = false } = {}) {
  const [optIn] = useState(() => new PushOptIn());
  // Several screens hold one at a time, and under one key the last would end the others' checks.
  const key = `push:opt-in:${useId()}`;
  const catchUp = useEffectEvent(() => optIn.catchUp(isDeclined));
  useEffect(() => {
    void optIn.refresh();
    return mobileNetworkRuntime.subscribeForeground(key, () => catchUp());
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
