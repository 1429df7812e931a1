import { records } from '../../core/state';
import { PHOTO_TYPES } from '../../core/storedFile';

const MB = 1024 * 1024;

/** What a coach may upload. */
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
  /** Only a `confirmed` one can go into an application or onto a profile. */
  status: 'announced' | 'confirmed' | 'attached' | 'deleted';
  /** Our team has been shown it. */
  wasSubmitted: boolean;
}

export const uploads = records(() => new Map<string, Upload>());

/** In a bucket for which no address is ever signed. */
export const certificatePath = (coachId: string, name: string) =>
  `coach-evidence/${coachId}/${name}`;
