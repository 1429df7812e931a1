import type { LegalDocumentType } from '@/domain/legal/legalPolicy';

import type { BookingSlot } from '../../bookingTypes';
import { resortOf } from './coachOffer';
import { byStart } from './monthAvailability';
import { limitRiderCount, maxRidersAt, ridersWithin } from './riders';
import { type DraftedChoices, STEP } from './wizardState';
import type { WizardStore } from './wizardStore';

/** The actions with which the learner changes the choices. */
export function wizardChoices({ read, change }: WizardStore) {
  const setter =
    <Name extends keyof DraftedChoices>(name: Name) =>
    (value: DraftedChoices[Name]) =>
      change({ [name]: value });
  const slotsWithout = (slotId: string) => read().selectedSlots.filter(({ id }) => id !== slotId);

  return {
    setStep: setter('step'),
    setSelectedDate: (selectedDate: string) => change({ selectedDate, dateIsChosen: true }),
    /** Shows the month of the date, and lets the wizard select a day with free times. */
    showMonthOf: (selectedDate: string) => change({ selectedDate, dateIsChosen: false }),
    setSportType: setter('sportType'),
    setContactName: setter('contactName'),
    setContactCountryCode: setter('contactCountryCode'),
    setContactPhone: setter('contactPhone'),
    setContactEmail: setter('contactEmail'),
    setNotes: setter('notes'),
    setPointsToUse: setter('pointsToUse'),
    setPaymentChannel: setter('paymentChannel'),

    /** Goes to the next step, or back to the first incomplete one. */
    goNext: () => {
      const { step, canProceed } = read();
      const incomplete = canProceed.slice(0, step + 1).indexOf(false);
      change({ step: incomplete >= 0 ? incomplete : Math.min(step + 1, STEP.confirm) });
    },
    goBack: () => change({ step: Math.max(read().step - 1, STEP.details) }),

    setSelectedResortId: (selectedResortId: string) => {
      const model = read();
      if (selectedResortId === model.selectedResortId) return;
      const riders = ridersWithin(model, maxRidersAt(resortOf(model.init, selectedResortId)));
      change({ selectedResortId, lastQuote: undefined, ...riders });
    },
    setAdultCount: (count: number) =>
      change({ adultCount: limitRiderCount(read().childCount, count, read().maxBookableRiders) }),
    setChildCount: (count: number) =>
      change({ childCount: limitRiderCount(read().adultCount, count, read().maxBookableRiders) }),

    toggleSlot: (slot: BookingSlot) => {
      const others = slotsWithout(slot.id);
      const wasSelected = others.length < read().selectedSlots.length;
      const selectedSlots = wasSelected ? others : [...others, slot].sort(byStart);
      change({ selectedSlots, slotSelectionStale: false, submitError: undefined });
    },
    removeSelectedSlot: (slotId: string) => change({ selectedSlots: slotsWithout(slotId) }),

    toggleLegalAcknowledgement: (type: LegalDocumentType) => {
      const ticks = read().legalAcknowledgements;
      change({ legalAcknowledgements: { ...ticks, [type]: !ticks[type] } });
    },
    retryStepRequests: () =>
      change({
        slotError: undefined,
        pricingError: undefined,
        availabilityRound: read().availabilityRound + 1,
        pricingRound: read().pricingRound + 1,
      }),
    dismissDraftRestored: () => change({ draftRestored: false }),
  };
}
