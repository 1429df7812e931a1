/** The result of a clean-up, counted in entries. */
export interface AccountExportCleanupReport {
  deleted: number;
  kept: number;
  failed: number;
  malformed: number;
  /** When the first of the remaining entries expires; null when none remain. */
  nextExpiresAt: number | null;
}

export const EMPTY_REPORT: Readonly<AccountExportCleanupReport> = {
  deleted: 0,
  kept: 0,
  failed: 0,
  malformed: 0,
  nextExpiresAt: null,
};

export function combineReports(
  reports: readonly Partial<AccountExportCleanupReport>[],
): AccountExportCleanupReport {
  const combined = { ...EMPTY_REPORT };
  for (const report of reports) {
    const { deleted, kept, failed, malformed, nextExpiresAt } = { ...EMPTY_REPORT, ...report };
    combined.deleted += deleted;
    combined.kept += kept;
    combined.failed += failed;
    combined.malformed += malformed;
    combined.nextExpiresAt = earlier(combined.nextExpiresAt, nextExpiresAt);
  }
  return combined;
}

function earlier(one: number | null, other: number | null): number | null {
  return one === null || other === null ? (one ?? other) : Math.min(one, other);
}
