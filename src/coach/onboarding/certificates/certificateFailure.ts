/*
 * Sorts upload error codes into a few kinds, from which the callers derive the text to show and
 * whether a retry makes sense. Codes are normalized before they are compared with the patterns.
 */
import { normalizeUploadCode } from '../coachUploadErrorMessage';

/**
 * Stored entries are read back against this list, so a renamed kind is no longer recognized in
 * entries saved earlier.
 */
export const FAILURE_KINDS = ['too_large', 'format', 'local_file', 'network', 'server'] as const;
export type CertificateFailureKind = (typeof FAILURE_KINDS)[number];

/** The first match decides. Any other code counts as a server failure. */
const CODES: readonly [CertificateFailureKind, RegExp][] = [
  ['too_large', /TOO_LARGE/],
  [
    'format',
    /^(ASSET_TYPE_INVALID|UNSUPPORTED_MEDIA_TYPE)$|UNSUPPORTED_CONTENT|MIME_MISMATCH|IMAGE_DECODE/,
  ],
  ['local_file', /^LOCAL_FILE_MISSING$|FAILED_TO_READ|NO_SUCH_FILE/],
  [
    'network',
    /^UPLOAD_FAILED$|^UPLOAD_HTTP_0|NETWORK|OFFLINE|CONNECTION|INTERNET|TIMED_OUT|TIMEOUT/,
  ],
];

export function classifyCertificateUploadFailure(code: string | undefined): CertificateFailureKind {
  const normalized = normalizeUploadCode(code);
  // UPLOAD_HTTP_0 is found under network, whereas UPLOAD_HTTP_413 matches no pattern and becomes
  // server.
  return CODES.find(([, codes]) => codes.test(normalized))?.[0] ?? 'server';
}

/** Other failures can only be solved by choosing another image. */
export const certificateFailureCanRetry = (kind: CertificateFailureKind = 'server') =>
  kind === 'network' || kind === 'server';

export const FAILURE_TEXTS = {
  too_large: 'coachLaunch.certificateTooLarge',
  format: 'coachLaunch.certificateFormatFailed',
  local_file: 'coachLaunch.certificateLocalFileMissing',
  network: 'coachLaunch.certificateNetworkFailed',
  server: 'coachLaunch.certificateServerFailed',
} as const;
