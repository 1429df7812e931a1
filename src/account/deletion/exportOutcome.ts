import type { AccountExportResult } from '@/accountApi/accountDataExport';

export interface ExportOutcome {
  /**
   * `ready` means that the file is stored on the device. `recovery` means that the server created
   * it, but it could not be stored.
   */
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
