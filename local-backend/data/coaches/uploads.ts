import { records } from '../../core/State';
import { PHOTO_TYPES } from '../../core/storedFile';

const MB = 1024 * 1024;

export const UPLOAD_RULES = {
  certificate: { maxBytes: 10 * MB, types: ['image/jpeg', 'image/png'] },
  avatar: { maxBytes: 5 * MB, types: PHOTO_TYPES },
  gallery: { maxBytes: 5 * MB, types: PHOTO_TYPES },
};

export type UploadKind = keyof typeof UPLOAD_RULES;

export interface Upload {
  id: string;
  coachId: string;
  kind: UploadKind;
  mimeType: string;
  path: string;
  /** Only `confirmed` uploads can be used in an application or on a profile. */
  status: 'announced' | 'confirmed' | 'attached' | 'deleted';
  /** Whether the file was part of a submitted application. */
  wasSubmitted: boolean;
}

export const uploads = records(() => new Map<string, Upload>());

/** Certificates are private: no URL is ever signed for this bucket. */
export const certificatePath = (coachId: string, name: string) =>
  `coach-evidence/${coachId}/${name}`;
