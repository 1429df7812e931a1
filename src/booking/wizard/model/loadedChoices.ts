import { getPublicFacingAuthEmail } from '@/domain/accountEmail';

import type { BookingInit } from '../../bookingTypes';
import type { BookingDraft } from './bookingDraft';
import { bookableSportTypesOf, offeredChannels, onlyOne, resortOf } from './coachOffer';
import { splitPhoneNumber } from './contact';
import { maxRidersAt, ridersWithin, validateRiderDraft } from './riders';
import { type DraftedChoices, isTodayOrLater, type SearchedChoices, STEP } from './wizardState';

type Changes = Partial<DraftedChoices>;

interface Loaded {
  init: BookingInit;
  draft: BookingDraft | undefined;
  searched: SearchedChoices;
  userId: string;
}

/** Keeps the choices that this coach offers, and takes the contact from the profile. */
function fromContext(present: DraftedChoices, init: BookingInit): Changes {
  const sports = bookableSportTypesOf(init);
  const channels = offeredChannels(init);
  const resort = resortOf(init, present.selectedResortId) ?? onlyOne(init.coachResorts);
  const phone = splitPhoneNumber(init.user.phone);
  const preferredChannels = [present.paymentChannel, 'credit_card', ...channels] as const;
  return {
    sportType: sports.find((sport) => sport === present.sportType) ?? onlyOne(sports),
    selectedResortId: resort?.id ?? '',
    contactName: init.user.displayName,
    contactCountryCode: phone.countryCode,
    contactPhone: phone.localNumber,
    contactEmail: getPublicFacingAuthEmail(init.user.email) ?? '',
    paymentChannel: preferredChannels.find((one) => channels.includes(one)) ?? 'credit_card',
  };
}

/**
 * Search filters take priority over the draft. Drafts do not include times, so the wizard resumes
 * at the time step at the latest.
 */
function lessonFromDraft(draft: BookingDraft, { init, searched }: Loaded): Changes {
  const { selectedResortId, selectedDate, sportType, adultCount, childCount } = draft;
  const { paymentChannel } = draft;
  const draftedSport = bookableSportTypesOf(init).find((sport) => sport === sportType);
  // One rider is what a search asks for until it is changed.
  const { riders = 1 } = searched;
  const fitsSearch = riders <= 1 || riders === adultCount + childCount;
  return {
    ...(!searched.resortId && resortOf(init, selectedResortId) && { selectedResortId }),
    ...(!searched.dateStart && isTodayOrLater(selectedDate) && { selectedDate }),
    ...(!searched.sportType && draftedSport && { sportType: draftedSport }),
    ...(fitsSearch && validateRiderDraft(draft) && { adultCount, childCount }),
    ...(paymentChannel && offeredChannels(init).includes(paymentChannel) && { paymentChannel }),
    ...(draft.step > STEP.details && { step: STEP.dateTime }),
  };
}

/** Fields that other users of the device must not see or spend. */
function personalFromDraft(draft: BookingDraft): Changes {
  const { contactName, contactCountryCode, contactPhone, notes } = draft;
  const contactEmail = getPublicFacingAuthEmail(draft.contactEmail);
  return {
    ...(contactName && { contactName }),
    // A phone number and its country code must come from the same source.
    ...(contactPhone && { contactCountryCode, contactPhone }),
    ...(contactEmail && { contactEmail }),
    notes,
    pointsToUse: draft.pointsToUse,
  };
}

/** Returns the choices with which the wizard opens. */
export function loadedChoices(present: DraftedChoices, loaded: Loaded): Changes {
  const { init, draft, userId } = loaded;
  const changes = {
    ...fromContext(present, init),
    ...(draft && lessonFromDraft(draft, loaded)),
    ...(draft?.ownerId === userId && personalFromDraft(draft)),
  };
  const choices = { ...present, ...changes };
  const maxRiders = maxRidersAt(resortOf(init, choices.selectedResortId));
  return { ...changes, ...ridersWithin(choices, maxRiders) };
}
