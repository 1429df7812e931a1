import type { BookingInit } from '../bookingTypes';
import type { BookingWizard } from './model/BookingWizard';

/** The props of the wizard's components once the coach's offer has loaded. */
export interface StepProps {
  wizard: BookingWizard;
  init: BookingInit;
}
