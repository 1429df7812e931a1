import type { CoachApiFailure } from './coachApi';

/** Whatever came back was not the service's: the write may have been carried out. */
export const isUnanswered = ({ error, status }: CoachApiFailure) =>
  [0, 502, 504].includes(status) || error === 'network_invalid_response';

/** A service that fails itself may do so after the write was carried out, too. */
export const isUnclear = (failure: CoachApiFailure) =>
  isUnanswered(failure) || failure.status >= 500;

/** Turned away before the request was looked at, which says nothing about what it holds. */
export const isTurnedAway = ({ status }: CoachApiFailure) => [401, 408, 429].includes(status);
