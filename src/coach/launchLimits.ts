import { type Fields, fieldsOf, numberOf, recordsOf, textOf } from '@/domain/fields';

import { type CoachResortRecord, readCoachResort } from './coachResort';

export interface BookingPolicy {
  /** The minimum time between now and the start of an open slot. */
  minAdvanceHours: number;
  /** The minimum length of an open slot. */
  minBookingHours: number;
}

export const DEFAULT_BOOKING_POLICY: BookingPolicy = { minAdvanceHours: 24, minBookingHours: 3 };

export const CANCELLATION_POLICIES = ['flexible', 'standard', 'strict'] as const;
export type CancellationPolicy = (typeof CANCELLATION_POLICIES)[number];

export const COACH_LEVELS = ['level_1', 'level_2', 'level_3'] as const;
export type CoachLevel = (typeof COACH_LEVELS)[number];

export type CoachAssetType = 'certificate' | 'avatar' | 'gallery';

export interface AcceptedCertification {
  org: string;
  /** The name that the issuing organisation uses for this level. */
  level: string;
  country: string;
  flag: string;
}

/** The accepted certifications for each sport and coach level. */
export type CertificationMatrix = Partial<
  Record<'ski' | 'snowboard', Partial<Record<CoachLevel, AcceptedCertification[]>>>
>;

/** The limits from the server. Missing values are replaced by defaults. */
export interface LaunchLimits {
  bookingPolicy: BookingPolicy;
  /** The resorts that a coach can choose. */
  resorts: CoachResortRecord[];
  /** The number of days before a lesson until which cancelling is free. */
  cancellationPolicies: Record<CancellationPolicy, number>;
  /** Without `maxBytes`, only the server checks the file size. */
  uploads: Record<CoachAssetType, { maxBytes: number | undefined }>;
  certificationMatrix: CertificationMatrix;
}

function readBookingPolicy({ minAdvanceHours, minBookingHours }: Fields): BookingPolicy {
  return {
    minAdvanceHours: numberOf(minAdvanceHours) ?? DEFAULT_BOOKING_POLICY.minAdvanceHours,
    minBookingHours: numberOf(minBookingHours) ?? DEFAULT_BOOKING_POLICY.minBookingHours,
  };
}

const readCancellationDays = ({ flexible, standard, strict }: Fields) => ({
  flexible: numberOf(flexible) ?? 2,
  standard: numberOf(standard) ?? 7,
  strict: numberOf(strict) ?? 14,
});

const readUploadLimit = (limit: unknown) => ({ maxBytes: numberOf(fieldsOf(limit).maxBytes) });

const readCertification = ({ org, level, country, flag }: Fields): AcceptedCertification => ({
  org: textOf(org),
  level: textOf(level),
  country: textOf(country),
  flag: textOf(flag),
});

const readLevels = (sport: unknown) =>
  Object.fromEntries(
    COACH_LEVELS.map((level) => [level, recordsOf(fieldsOf(sport)[level]).map(readCertification)]),
  );

export function readLaunchLimits(limits: Fields): LaunchLimits {
  const { certificate, avatar, gallery } = fieldsOf(limits.uploads);
  const { ski, snowboard } = fieldsOf(limits.certificationMatrix);
  return {
    bookingPolicy: readBookingPolicy(fieldsOf(limits.bookingPolicy)),
    resorts: recordsOf(limits.resorts).map(readCoachResort),
    cancellationPolicies: readCancellationDays(fieldsOf(limits.cancellationPolicies)),
    uploads: {
      certificate: readUploadLimit(certificate),
      avatar: readUploadLimit(avatar),
      gallery: readUploadLimit(gallery),
    },
    certificationMatrix: { ski: readLevels(ski), snowboard: readLevels(snowboard) },
  };
}
