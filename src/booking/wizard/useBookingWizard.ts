import { useEffect, useMemo, useState, useSyncExternalStore } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import type { BookingWizardRouteParams } from '@/navigation/routes';
import { useAuth } from '@/session/AuthProvider';

import { type BookingWizard, createBookingWizard } from './model/bookingWizard';
import { searchedChoices } from './model/wizardState';
import type { BookingWizardModel } from './model/wizardStore';

/** The wizard of a screen. It stays with its first coach: key the screen by the coach. */
export function useBookingWizard({ coachId = '', search }: BookingWizardRouteParams) {
  const { locale } = useI18n();
  const userId = useAuth().session?.user.id ?? '';
  const { resortId, dateStart, riders, sportType } = searchedChoices(search);
  const setting = useMemo(
    () => ({ locale, searched: { resortId, dateStart, riders, sportType } }),
    [locale, resortId, dateStart, riders, sportType],
  );
  const [wizard] = useState(() => createBookingWizard(coachId, userId, setting));
  useEffect(() => wizard.start(), [wizard]);
  useEffect(() => void wizard.load(setting), [wizard, setting]);
  return wizard;
}

function fieldsReader<Name extends keyof BookingWizardModel>(wizard: BookingWizard, names: Name[]) {
  let drawn: Pick<BookingWizardModel, Name> = wizard.read();
  return () => {
    const model = wizard.read();
    if (names.some((name) => model[name] !== drawn[name])) drawn = model;
    return drawn;
  };
}

/** The named values of the model; a component draws again only when one of them changes. */
export function useWizardFields<Name extends keyof BookingWizardModel>(
  wizard: BookingWizard,
  ...names: Name[]
): Pick<BookingWizardModel, Name> {
  const [read] = useState(() => fieldsReader(wizard, names));
  return useSyncExternalStore(wizard.subscribe, read);
}
