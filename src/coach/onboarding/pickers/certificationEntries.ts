import type { AcceptedCertification, CertificationMatrix, CoachLevel } from '../../launchLimits';

export const certificationKey = ({ org, level, country }: AcceptedCertification) =>
  JSON.stringify([org, level, country]);

/**
 * Lists the accepted certifications for a level. A certification that is valid for both sports is
 * listed once.
 */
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
