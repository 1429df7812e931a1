import { fieldsOf } from '@/domain/fields';

const ACCOUNT_EXPORT_SCHEMA_VERSION = '2026-07-29.1';
const LINK_TOKEN = /^[0-9a-f]{64}$/;

/** The outcome of an export. A retained file stays on the device until it expires. */
export type AccountExportResult =
  | {
      readonly ok: true;
      readonly state: 'share_prompt_closed';
      readonly fileUri: string;
      readonly fileRetained: true;
    }
  | {
      readonly ok: false;
      readonly error: 'ACCOUNT_EXPORT_SHARE_UNAVAILABLE' | 'ACCOUNT_EXPORT_SHARE_FAILED';
      readonly fileUri: string;
      readonly fileRetained: true;
    }
  | {
      readonly ok: false;
      readonly error:
        | 'missing_session'
        | 'ACCOUNT_EXPORT_PREPARE_FAILED'
        | 'ACCOUNT_EXPORT_RECOVERY_REQUIRED'
        | 'ACCOUNT_EXPORT_SCHEMA_INVALID'
        | 'ACCOUNT_EXPORT_FILE_NOT_FOUND';
      readonly fileRetained: false;
    };

type UnretainedExportError = Extract<AccountExportResult, { fileRetained: false }>['error'];

export function withoutFile(error: UnretainedExportError): AccountExportResult {
  return { ok: false, error, fileRetained: false };
}

export interface ExportSharing {
  isSharingAvailable: () => Promise<boolean>;
  shareFile: (fileUri: string) => Promise<void>;
}

/** The steps of an export. Each of them rejects on failure. */
export interface AccountExportFlow extends ExportSharing {
  /** Asks the server to prepare the export; the returned token can fetch it once. */
  prepare: () => Promise<{ token: unknown }>;
  consume: (token: string) => Promise<string>;
  /** Stores the export and returns the URI of the file. */
  writePrivateFile: (text: string) => Promise<string>;
}

export async function runAccountExportFlow(flow: AccountExportFlow): Promise<AccountExportResult> {
  const { token } = await flow.prepare().catch(() => ({ token: undefined }));
  if (typeof token !== 'string' || !LINK_TOKEN.test(token)) {
    return withoutFile('ACCOUNT_EXPORT_PREPARE_FAILED');
  }
  let fileUri: string;
  try {
    const text = await flow.consume(token);
    if (fieldsOf(JSON.parse(text)).schemaVersion !== ACCOUNT_EXPORT_SCHEMA_VERSION) {
      return withoutFile('ACCOUNT_EXPORT_SCHEMA_INVALID');
    }
    fileUri = await flow.writePrivateFile(text);
  } catch {
    return withoutFile('ACCOUNT_EXPORT_RECOVERY_REQUIRED');
  }
  return presentRetainedAccountExport(fileUri, flow);
}

/** Opens the share sheet for a stored file. The file stays stored whatever the outcome. */
export async function presentRetainedAccountExport(
  fileUri: string,
  { isSharingAvailable, shareFile }: ExportSharing,
): Promise<AccountExportResult> {
  const file = { fileUri, fileRetained: true } as const;
  try {
    if (!(await isSharingAvailable())) {
      return { ok: false, error: 'ACCOUNT_EXPORT_SHARE_UNAVAILABLE', ...file };
    }
    await shareFile(fileUri);
    return { ok: true, state: 'share_prompt_closed', ...file };
  } catch {
    return { ok: false, error: 'ACCOUNT_EXPORT_SHARE_FAILED', ...file };
  }
}
