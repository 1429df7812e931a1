import { type Fields, fieldsOf, numberOf, recordsOf, textOf } from '@/domain/fields';

import { type CoachResortRecord, readCoachResort } from './coachResort';

export interface BookingPolicy {
  /** How far ahead of now an open slot must start. */
  minAdvanceHours: number;
  /** The shortest open slot. */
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
  /** The certificate's own level, as its organisation calls it. */
  level: string;
  country: string;
  flag: string;
}

/** The certifications that count for each level of each sport. */
export type CertificationMatrix = Partial<
  Record<'ski' | 'snowboard', Partial<Record<CoachLevel, AcceptedCertification[]>>>
>;

/** What the server leaves out has its default here. */
export interface LaunchLimits {
  bookingPolicy: BookingPolicy;
  /** Those a coach may choose. */
  resorts: CoachResortRecord[];
  /** How many days before a lesson it can be cancelled for free. */
  cancellationPolicies: Record<CancellationPolicy, number>;
  /** Without a limit only the server judges a file's size. */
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
