/*
 * Gives the pricing screen its state and its actions. The editor owns the form, the loading and
 * the saving; this hook adds the chosen tab, the scroll position, the toasts and the warning
 * before leaving. A save is first checked here, and a fault opens the tab where it can be
 * corrected instead of sending anything. The outcome comes back through report, after the render
 * that started the save.
 */
import { useRef, useState } from 'react';
import { Keyboard, type ScrollView } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useLeaveGuard } from '@/navigation/useLeaveGuard';
import { usePageLoad } from '@/navigation/usePageLoad';
import { useReducedMotion } from '@/platform/reducedMotion';
import { useObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { useToast } from '@/ui/overlays/ToastProvider';

import { canSave, isEdited, PricingEditor, type SaveOutcome } from './PricingEditor';
import { hasDecimals, pricingFaults } from './pricingInputs';

type PricingTab = 'private' | 'group';

/**
 * Connects the pricing editor to its screen: the tabs, the toasts, and the confirmation before
 * leaving.
 */
export function usePricingEditor() {
  const { t } = useI18n();
  const { show } = useToast();
  const reducedMotion = useReducedMotion();
  // The initializer runs once, so the same editor and its input last through all renders.
  const [editor] = useState(() => new PricingEditor());
  const state = useObservableState(editor.state);
  const [tab, setTab] = useState<PricingTab>('private');
  const page = useRef<ScrollView>(null);
  const { data: bootstrap, loading, error } = useObservableState(editor.record);
  usePageLoad('coach-pricing', editor.load, 'coachPrices');

  function report(outcome: SaveOutcome) {
    const isSaved = outcome === 'pricingSaved';
    show(t(`coachLaunch.${outcome}`), isSaved ? 'success' : 'error');
    // Read from the editor, because the state of the render that started the save may be out of
    // date by now.
    const { groupEnabled } = editor.state.read().shown;
    if (isSaved) trackMobileEvent('coach_pricing_save', { group_enabled: groupEnabled });
  }

  // Depends on edits, not on canSave: a coach who has only been offered a price can leave without
  // a question. The warning is also off during a save.
  useLeaveGuard(isEdited(state) && !state.saving, {
    title: t('coachLaunch.unsavedTitle'),
    message: t('coachLaunch.unsavedBody'),
    stayLabel: t('coachLaunch.keepEditing'),
    leaveLabel: t('coachLaunch.discardChanges'),
  });

  // Closes the keyboard and returns to the top, since both tabs share one scroll view.
  function openTab(chosen: PricingTab, animated = false) {
    Keyboard.dismiss();
    setTab(chosen);
    page.current?.scrollTo({ y: 0, animated });
  }

  function save() {
    // The policy with its bounds comes with the record, so nothing can be checked before it has
    // loaded.
    if (!bootstrap) return;
    const faults = pricingFaults(state.shown, bootstrap.policy);
    // The private price comes first, so if both tabs have faults, only this one is opened and
    // reported.
    if (faults.privatePrice) {
      openTab('private', !reducedMotion);
      // Text such as "95.50" gets its own message, because it isn't out of range but not whole.
      const fault = hasDecimals(state.shown.privatePrice)
        ? 'priceWithDecimals'
        : 'privatePriceInvalid';
      show(t(`coachLaunch.${fault}`), 'error');
    } else if (faults.groupPrice || faults.groupSize) {
      openTab('group', !reducedMotion);
      show(t('coachLaunch.groupInvalid'), 'error');
    } else {
      void editor.save(report);
    }
  }

  return {
    state,
    bootstrap,
    loading,
    isOutdated: error !== undefined,
    dirty: canSave(state),
    tab,
    page,
    openTab,
    change: editor.change,
    save,
    retry: () => void editor.retry(),
  };
}
