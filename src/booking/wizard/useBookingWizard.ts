import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useState, useSyncExternalStore } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import type { BookingWizardRouteParams } from '@/navigation/routes';
import { useNetworkForegroundRefresh } from '@/navigation/useNetworkForegroundRefresh';
import { useRecord } from '@/navigation/useRecord';
import { useAuth } from '@/session/AuthProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

import { fetchBookingInit } from '../bookingApi';
import { BookingWizard } from './model/BookingWizard';
import { searchedChoices } from './model/wizardState';
import type { BookingWizardModel } from './model/WizardStore';

/** Other actions, such as opening a link, are meant to leave the page. */
const BACK_ACTIONS = ['GO_BACK', 'POP'];
const MISSING_COACH = { ok: false, error: 'coachId_required' } as const;

/**
 * Creates the wizard of a screen. It never changes its coach, so the screen needs the coach as key.
 */
export function useBookingWizard(params: BookingWizardRouteParams) {
  const { coachId = '' } = params;
  const { locale } = useI18n();
  const userId = useAuth().session?.user.id ?? '';
  const [wizard] = useState(() => new BookingWizard(coachId, userId, searchedChoices(params)));
  useEffect(() => wizard.start(), [wizard]);
  useFocusEffect(wizard.markVisible);
  useNetworkForegroundRefresh(`booking-return:${coachId}`, wizard.catchUp);

  useEarlierOrderToast(wizard);
  useStepBack(wizard);

  const load = useCallback(
    async () => (coachId ? fetchBookingInit({ coachId, locale }) : MISSING_COACH),
    [coachId, locale],
  );
  const { data, error, retry } = useRecord(`booking:${coachId}`, load, { once: true });
  useEffect(() => {
    if (data) void wizard.open(data);
  }, [wizard, data]);
  return { wizard, error, retry };
}

/** Explains why the learner's earlier order opens, unless the wizard is hidden by another page. */
function useEarlierOrderToast({ state }: BookingWizard): void {
  const { t } = useI18n();
  const { show } = useToast();
  useEffect(() => {
    let known = state.read().earlierOrderId;
    return state.subscribe(() => {
      const { earlierOrderId, isVisible } = state.read();
      if (earlierOrderId && earlierOrderId !== known && isVisible) show(t('booking.earlierOrder'));
      known = earlierOrderId;
    });
  }, [state, show, t]);
}

/** Lets the phone's back action and the header's button go back one step before leaving. */
function useStepBack(wizard: BookingWizard): void {
  const navigation = useNavigation();
  useEffect(
    () =>
      navigation.addListener('beforeRemove', (event) => {
        const isBack = BACK_ACTIONS.includes(event.data.action.type);
        if (isBack && wizard.goBack()) event.preventDefault();
      }),
    [navigation, wizard],
  );
}

function fieldsReader<Name extends keyof BookingWizardModel>(wizard: BookingWizard, names: Name[]) {
  let rendered: Pick<BookingWizardModel, Name> = wizard.state.read();
  return () => {
    const model = wizard.state.read();
    if (names.some((name) => model[name] !== rendered[name])) rendered = model;
    return rendered;
  };
}

/** Returns the named fields, and re-renders the component only when one of them changes. */
export function useWizardFields<Name extends keyof BookingWizardModel>(
  wizard: BookingWizard,
  ...names: Name[]
): Pick<BookingWizardModel, Name> {
  const [read] = useState(() => fieldsReader(wizard, names));
  return useSyncExternalStore(wizard.state.subscribe, read);
}
