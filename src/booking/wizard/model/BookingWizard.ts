import type { LegalDocumentType } from '@/domain/legal/legalPolicy';
import type { Locale } from '@/i18n/locales';
import { recordChanges } from '@/runtime/recordChanges';

import { findUnpaidOrder } from '../../bookingApi';
import type { BoardType, BookingInit, BookingSlot } from '../../bookingTypes';
import type { PaymentChannel } from '../../paymentTypes';
import { readBookingDraft } from './bookingDraft';
import { resortOf } from './coachOffer';
import { followDraft } from './draftAutosave';
import { loadedChoices } from './loadedChoices';
import { byStart, clearMonths, followMonthAvailability } from './monthAvailability';
import { followPricePreview } from './pricePreview';
import { limitRiderCount, maxRidersAt, ridersWithin } from './riders';
import { submitBooking } from './submitBooking';
import { initialWizardState, type SearchedChoices, STEP, type WizardState } from './wizardState';
import { type BookingWizardModel, WizardStore } from './WizardStore';

/** Asks again for the free times and the price: an order that has ended frees its times. */
function askAgain(model: BookingWizardModel): Partial<WizardState> {
  return { ...clearMonths(model), pricingError: undefined, pricingRound: model.pricingRound + 1 };
}

/** The earlier order may have been paid or cancelled. */
function followEarlierOrder(store: WizardStore): () => void {
  return recordChanges.subscribe('orders', () => {
    const model = store.read();
    if (model.earlierOrderId) store.change({ ...askAgain(model), earlierOrderId: undefined });
  });
}

/** The times of an unpaid order are missing, and are free again once it has been cancelled. */
async function checkUnpaidOrder(store: WizardStore): Promise<void> {
  const { init, submitting, result } = store.read();
  if (!init || submitting || result) return;
  const unpaidOrderId = await findUnpaidOrder(init.coach.coachId);
  const model = store.read();
  if (unpaidOrderId === model.unpaidOrderId) return;
  store.change({ unpaidOrderId, ...(model.unpaidOrderId && clearMonths(model)) });
}

function changes<State extends object>(state: State, values: Partial<State>): boolean {
  return Object.entries(values).some(([name, value]) => state[name as keyof State] !== value);
}

/** A booking with one coach. Times, price and draft are only updated after `start`. */
export class BookingWizard {
  readonly state: WizardStore;

  constructor(
    private readonly coachId: string,
    private readonly userId: string,
    private readonly searched: SearchedChoices,
  ) {
    this.state = new WizardStore(initialWizardState(searched));
  }

  /**
   * Keeps the times, the price and the draft up to date until the returned function is called.
   */
  start(): () => void {
    const cleanups = [
      followMonthAvailability(this.state),
      followPricePreview(this.state),
      followDraft(this.state, this.coachId, this.userId),
      followEarlierOrder(this.state),
    ];
    return () => cleanups.forEach((cleanup) => cleanup());
  }

  /** Marks the wizard as visible until the returned function is called. */
  readonly markVisible = (): (() => void) => {
    this.state.change({ isVisible: true });
    this.catchUp();
    return () => this.state.change({ isVisible: false });
  };

  /**
   * For learners who return: it may be another day, the price may have expired, and the time to pay
   * an earlier order may have run out.
   */
  readonly catchUp = (): void => {
    const model = this.state.read();
    this.state.change(model.earlierOrderId ? askAgain(model) : {});
    void checkUnpaidOrder(this.state);
  };

  /** Applies the coach's offer. Later calls keep the choices that the learner may have changed. */
  async open(init: BookingInit): Promise<void> {
    const { state, searched, userId } = this;
    const draft = state.read().init ? undefined : await readBookingDraft(this.coachId);
    if (state.read().init) return state.change({ init });
    const present = state.read();
    const choicesWith = (draftToUse: typeof draft) =>
      loadedChoices(present, { init, draft: draftToUse, searched, userId });
    const choices = choicesWith(draft);
    // Just looking into the wizard stores a draft too, but that one changes nothing.
    const draftRestored = changes({ ...present, ...choicesWith(undefined) }, choices);
    // A draft with children already says how many of the riders they are.
    const takesChildrenFromAdults = present.takesChildrenFromAdults && !choices.childCount;
    state.change({ ...choices, init, draftRestored, takesChildrenFromAdults });
    void checkUnpaidOrder(state);
  }

  submit(locale: Locale): Promise<void> {
    return submitBooking(this.state, this.coachId, locale);
  }

  readonly notePaymentStart = (): void => this.state.change({ startsPayment: false });

  setStep(step: number): void {
    this.state.change({ step });
  }

  /** Goes to the next step, or back to the first incomplete one. */
  readonly goNext = (): void => {
    const { step, canProceed } = this.state.read();
    const incomplete = canProceed.slice(0, step + 1).indexOf(false);
    this.setStep(incomplete >= 0 ? incomplete : Math.min(step + 1, STEP.confirm));
  };

  /** Goes to the previous step. Returns false on the first one, and once the booking is made. */
  readonly goBack = (): boolean => {
    const { init, step, result } = this.state.read();
    if (!init || result || step === STEP.details) return false;
    this.setStep(step - 1);
    return true;
  };

  readonly retryStepRequests = (): void => {
    const { availabilityRound, pricingRound } = this.state.read();
    this.state.change({
      slotError: undefined,
      pricingError: undefined,
      availabilityRound: availabilityRound + 1,
      pricingRound: pricingRound + 1,
    });
  };

  readonly dismissDraftRestored = (): void => this.state.change({ draftRestored: false });

  readonly setSelectedResortId = (selectedResortId: string): void => {
    const model = this.state.read();
    if (selectedResortId === model.selectedResortId) return;
    const riders = ridersWithin(model, maxRidersAt(resortOf(model.init, selectedResortId)));
    this.state.change({ selectedResortId, lastQuote: undefined, ...riders });
  };

  readonly setAdultCount = (count: number): void => {
    const { childCount, maxBookableRiders } = this.state.read();
    const adultCount = limitRiderCount(childCount, count, maxBookableRiders);
    this.state.change({ adultCount, takesChildrenFromAdults: false });
  };

  readonly setChildCount = (count: number): void => {
    const present = this.state.read();
    const added = count - present.childCount;
    const takesChildrenFromAdults = present.takesChildrenFromAdults && added > 0;
    const adultCount = takesChildrenFromAdults
      ? Math.max(present.adultCount - added, 0)
      : present.adultCount;
    const childCount = limitRiderCount(adultCount, count, present.maxBookableRiders);
    this.state.change({ adultCount, childCount, takesChildrenFromAdults });
  };

  setSportType(sportType: BoardType): void {
    this.state.change({ sportType });
  }

  /** Also requests the free times again if they could not be loaded. */
  readonly setSelectedDate = (selectedDate: string): void => {
    const { slotError, availabilityRound } = this.state.read();
    const retry = slotError && { availabilityRound: availabilityRound + 1 };
    this.state.change({ selectedDate, dateIsChosen: true, ...retry });
  };

  /** Shows the month of the date, and lets the wizard select a day with free times. */
  readonly showMonthOf = (selectedDate: string): void =>
    this.state.change({ selectedDate, dateIsChosen: false, tripEnd: '' });

  readonly toggleSlot = (slot: BookingSlot): void => {
    const others = this.slotsWithout(slot.id);
    const wasSelected = others.length < this.state.read().selectedSlots.length;
    const selectedSlots = wasSelected ? others : [...others, slot].sort(byStart);
    this.state.change({ selectedSlots, slotSelectionStale: false, submitError: undefined });
  };

  readonly removeSelectedSlot = (slotId: string): void =>
    this.state.change({ selectedSlots: this.slotsWithout(slotId), slotSelectionStale: false });

  /** Goes on with the times that are left after others were taken. */
  readonly keepOtherSlots = (): void => this.state.change({ slotSelectionStale: false });

  readonly setContactName = (contactName: string): void => this.state.change({ contactName });

  setContactCountryCode(contactCountryCode: string): void {
    this.state.change({ contactCountryCode });
  }

  readonly setContactPhone = (contactPhone: string): void => this.state.change({ contactPhone });

  readonly setContactEmail = (contactEmail: string): void => this.state.change({ contactEmail });

  readonly setNotes = (notes: string): void => this.state.change({ notes });

  readonly setPointsToUse = (pointsToUse: number): void => this.state.change({ pointsToUse });

  readonly setPaymentChannel = (paymentChannel: PaymentChannel): void =>
    this.state.change({ paymentChannel });

  toggleLegalAcknowledgement(type: LegalDocumentType): void {
    const ticks = this.state.read().legalAcknowledgements;
    this.state.change({ legalAcknowledgements: { ...ticks, [type]: !ticks[type] } });
  }

  private slotsWithout(slotId: string): BookingSlot[] {
    return this.state.read().selectedSlots.filter(({ id }) => id !== slotId);
  }
}
