import type { AccountExportResult } from '@/session/accountDataExport';

export interface ExportOutcome {
  /** `ready`: a file is on the device. `recovery`: it was made, but did not get here. */
  exportState: 'idle' | 'ready' | 'recovery';
  exportNotice:
    'exportReady' | 'exportUnavailable' | 'exportShareFailed' | 'exportError' | undefined;
  error?: 'exportError';
}

export function exportOutcomeOf(result: AccountExportResult): ExportOutcome {
  if (result.ok) return { exportState: 'ready', exportNotice: 'exportReady' };
  switch (result.error) {
    case 'ACCOUNT_EXPORT_SHARE_UNAVAILABLE':
      return { exportState: 'ready', exportNotice: 'exportUnavailable' };
    case 'ACCOUNT_EXPORT_SHARE_FAILED':
      return { exportState: 'ready', exportNotice: 'exportShareFailed' };
    case 'ACCOUNT_EXPORT_FILE_NOT_FOUND':
      return { exportState: 'idle', exportNotice: undefined };
    case 'ACCOUNT_EXPORT_RECOVERY_REQUIRED':
      return { exportState: 'recovery', exportNotice: 'exportError' };
    default:
      return { exportState: 'idle', exportNotice: undefined, error: 'exportError' };
  }
}
