import type { AcceptedCertification, CertificationMatrix, CoachLevel } from '../../launchLimits';

export const certificationKey = ({ org, level, country }: AcceptedCertification) =>
  JSON.stringify([org, level, country]);

/** The certifications that count for a level; one that counts for both sports is named once. */
export function certificationEntries(
  matrix: CertificationMatrix,
  sportType: string | undefined,
  level: CoachLevel,
): AcceptedCertification[] {
  const ski = sportType === 'single_board' ? [] : (matrix.ski?.[level] ?? []);
  const snowboard = sportType === 'double_board' ? [] : (matrix.snowboard?.[level] ?? []);
  const entries = [...ski, ...snowboard];
  const keys = entries.map(certificationKey);
  return entries.filter((entry, index) => keys.indexOf(certificationKey(entry)) === index);
}
