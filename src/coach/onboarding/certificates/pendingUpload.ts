/*
 * Defines the record of a picked certificate and the helpers that mark it as failed, rebuild it
 * from stored fields and find duplicates. A field added to the record also has to be read in
 * readPendingUpload, or it is lost when stored entries are loaded.
 */
import { countOf, type Fields, oneOf, textOf } from '@/domain/fields';

import type { PreparedCertificateAsset } from './certificateAssetPrep';
import {
  type CertificateFailureKind,
  classifyCertificateUploadFailure,
  FAILURE_KINDS,
} from './certificateFailure';

const STATUSES = ['selected', 'uploading', 'uploaded', 'failed', 'waiting_network'] as const;

/** A picked certificate. After the upload it is only used for the thumbnail. */
export interface PendingCertificateUpload extends PreparedCertificateAsset {
  id: string;
  assetType: 'certificate';
  status: (typeof STATUSES)[number];
  /** Between 0 and 1. */
  progress: number;
  failure?: CertificateFailureKind | undefined;
  errorCode?: string | undefined;
  serverAssetId?: string | undefined;
}

/**
 * The kind is given directly, because UPLOAD_INTERRUPTED matches none of the failure patterns and
 * would be classified as server.
 */
export const INTERRUPTED = {
  status: 'failed',
  failure: 'network',
  errorCode: 'UPLOAD_INTERRUPTED',
} as const;

export const failedWith = (errorCode: string) =>
  ({
    status: 'failed',
    progress: 0,
    failure: classifyCertificateUploadFailure(errorCode),
    errorCode,
  }) as const;

/**
 * Replaces unusable values with ones the queue can handle: an unknown status becomes failed, and
 * the size is at least 1. A record with id 7 and no fingerprint gets legacy:7, which cannot equal
 * a fingerprint starting with asset or file, so such records are not mistaken for duplicates.
 */
export function readPendingUpload(stored: Fields): PendingCertificateUpload {
  const id = textOf(stored.id);
  return {
    id,
    uri: textOf(stored.uri),
    fileName: textOf(stored.fileName),
    mimeType: textOf(stored.mimeType),
    byteSize: Math.max(1, countOf(stored.byteSize)),
    assetType: 'certificate',
    status: oneOf(STATUSES, stored.status) ?? 'failed',
    progress: countOf(stored.progress),
    fingerprint: textOf(stored.fingerprint) || `legacy:${id}`,
    sourceAssetId: textOf(stored.sourceAssetId) || undefined,
    failure: oneOf(FAILURE_KINDS, stored.failure),
    errorCode: textOf(stored.errorCode) || undefined,
    serverAssetId: textOf(stored.serverAssetId) || undefined,
  };
}

/**
 * Without an exceptId, all entries are compared.
 */
export const findDuplicateCertificateUpload = (
  entries: readonly PendingCertificateUpload[],
  fingerprint: string,
  exceptId: string | undefined,
) => entries.find((entry) => entry.id !== exceptId && entry.fingerprint === fingerprint);
