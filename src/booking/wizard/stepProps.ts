import type { BookingInit } from '../bookingTypes';
import type { BookingWizard } from './model/bookingWizard';

/** What the parts of a loaded wizard are given. */
export interface StepProps {
  wizard: BookingWizard;
  init: BookingInit;
}
