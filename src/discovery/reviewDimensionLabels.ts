/*
 * Maps the dimensions of a review to their message keys; the Record type makes a missing dimension
 * a compile error.
 */
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';

import type { ReviewDimension } from './coachDetailTypes';

export const DIMENSION_LABELS: Record<ReviewDimension, MessageKey> = {
  teaching_quality: 'search.reviewDimTeachingQuality',
  safety: 'search.reviewDimSafety',
  communication: 'search.reviewDimCommunication',
  professionalism: 'search.reviewDimProfessionalism',
  interesting: 'search.reviewDimInteresting',
};
