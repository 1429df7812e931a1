import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AccessibilityInfo, type View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import type { TextField } from '@/ui/controls/AppTextInput';

import type { ApplicationSteps } from './ApplicationSteps';
import type { IdentityField } from './coachIdentity';

/** Scrolls to and focuses the first invalid identity field. Returns the refs for the fields. */
export function useFieldReveal(steps: ApplicationSteps, scrollToField: (field: View) => void) {
  const { t } = useI18n();
  const { reveal } = useObservableState(steps.state);
  const [places] = useState(() => new Map<IdentityField, View | null>());
  const nameInput = useRef<TextField>(null);
  const numberInput = useRef<TextField>(null);

  const showField = useEffectEvent((field: IdentityField) => {
    AccessibilityInfo.announceForAccessibility(t('coachLaunch.completeIdentityStep'));
    const place = places.get(field);
    if (place) scrollToField(place);
    if (field === 'realName') nameInput.current?.focus();
    if (field === 'documentNumber') numberInput.current?.focus();
    steps.state.change({ reveal: undefined });
  });
  useEffect(() => {
    if (!reveal) return undefined;
    const timer = setTimeout(() => showField(reveal.field), reveal.afterMs);
    return () => clearTimeout(timer);
  }, [reveal]);

  const placeOf = (field: IdentityField) => (view: View | null) => void places.set(field, view);
  return { placeOf, nameInput, numberInput };
}
