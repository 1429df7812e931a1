import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { Keyboard, type ScrollView } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useLeaveGuard } from '@/navigation/useLeaveGuard';
import { useReducedMotion } from '@/platform/reducedMotion';
import { useHeldState } from '@/runtime/heldState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { useToast } from '@/ui/overlays/ToastProvider';

import { createPricingEditor, isDirty, type PricingNews } from './pricingEditor';
import { pricingFaults } from './pricingInputs';

type PricingTab = 'private' | 'group';

/** The editor on its screen: loading on focus, its tabs, its toasts and the question on leaving. */
export function usePricingEditor() {
  const { t } = useI18n();
  const { show } = useToast();
  const reducedMotion = useReducedMotion();
  const [editor] = useState(createPricingEditor);
  const state = useHeldState(editor.state);
  const [tab, setTab] = useState<PricingTab>('private');
  const page = useRef<ScrollView>(null);
  const dirty = isDirty(state);

  const tell = useCallback(
    (news: PricingNews) => {
      const isSaved = news === 'pricingSaved';
      show(t(`coachLaunch.${news}`), isSaved ? 'success' : 'error');
      const { groupEnabled } = editor.state.read().inputs;
      if (isSaved) trackMobileEvent('coach_pricing_save', { group_enabled: groupEnabled });
    },
    [editor, show, t],
  );

  useFocusEffect(
    useCallback(() => {
      void editor.loadPricingEditor(tell, isDirty(editor.state.read()));
    }, [editor, tell]),
  );

  useLeaveGuard(dirty && !state.saving, {
    title: t('coachLaunch.unsavedTitle'),
    message: t('coachLaunch.unsavedBody'),
    stayLabel: t('coachLaunch.keepEditing'),
    leaveLabel: t('coachLaunch.discardChanges'),
  });

  function openTab(chosen: PricingTab, animated = false) {
    Keyboard.dismiss();
    setTab(chosen);
    page.current?.scrollTo({ y: 0, animated });
  }

  function save() {
    if (!state.bootstrap) return;
    const faults = pricingFaults(state.inputs, state.bootstrap.policy);
    if (faults.privatePrice) {
      openTab('private', !reducedMotion);
      show(t('coachLaunch.privatePriceInvalid'), 'error');
    } else if (faults.groupPrice || faults.groupSize) {
      openTab('group', !reducedMotion);
      show(t('coachLaunch.groupInvalid'), 'error');
    } else {
      void editor.save(tell);
    }
  }

  const retry = () => void editor.loadPricingEditor(tell);
  return { state, dirty, tab, page, openTab, change: editor.change, save, retry };
}
