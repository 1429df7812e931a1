/*
 * Turns an upload error code into a translated message, testing specific causes first and ending
 * with a general one.
 */
import { fill } from '@/i18n/fill';
import type { Translate } from '@/i18n/I18nProvider';

const BYTES_PER_MB = 1024 * 1024;

/** The server, the storage service and the network layer format their error codes differently. */
export const normalizeUploadCode = (code: string | undefined) =>
  (code ?? '').trim().toUpperCase().replace(/\s+/g, '_');

export function coachUploadErrorMessage(
  errorCode: string | undefined,
  t: Translate,
  maxBytes = 0,
): string {
  const code = normalizeUploadCode(errorCode);
  if (code === 'ASSET_TOO_LARGE' || code === 'PAYLOAD_TOO_LARGE') {
    if (!Number.isFinite(maxBytes) || maxBytes <= 0) return t('coachLaunch.assetTooLarge');
    // The limit is shown in megabytes with at most one decimal, and the floor of 0.1 keeps a tiny
    // limit from reading as 0: 2621440 bytes gives 2.5, 1000 bytes gives 0.1.
    const size = Number(Math.max(0.1, maxBytes / BYTES_PER_MB).toFixed(1));
    return fill(t('coachLaunch.assetTooLargeWithLimit'), { size });
  }
  if (code === 'ASSET_TYPE_INVALID' || code === 'UNSUPPORTED_MEDIA_TYPE') {
    return t('coachLaunch.assetTypeInvalid');
  }
  if (code === 'ASSET_DELETE_RESTRICTED') return t('coachLaunch.assetChangeRestricted');
  // NETWORK matches anywhere in the code, so "network error" ends up here too.
  if (/^UPLOAD_(PRESIGN_)?FAILED$|^UPLOAD_HTTP_|NETWORK/.test(code)) {
    return t('coachLaunch.assetUploadFailed');
  }
  return t('coachLaunch.assetOperationFailed');
}
