/*
 * Prepares a picked profile photo as JPEG, PNG or WebP by passing its type, the accepted types and
 * its names to `prepareImageFile`.
 */
import type { PickedPhoto } from '@/platform/media/photoPickerContract';

import { imageMimeType, prepareImageFile, TYPES_BY_EXTENSION } from '../imageFiles';

/**
 * A new map, so that adding WebP here leaves the shared `TYPES_BY_EXTENSION` unchanged.
 */
const WITH_WEBP = new Map([...TYPES_BY_EXTENSION, ['webp', 'image/webp']]);

export const profileImageAssetMime = (photo: PickedPhoto) => imageMimeType(photo, WITH_WEBP);

export const prepareProfileImage = (photo: PickedPhoto, label: string) =>
  prepareImageFile(photo, {
    mimeType: profileImageAssetMime(photo),
    accepted: ['image/jpeg', 'image/png', 'image/webp'],
    name: label,
    temporaryName: `coach-profile-${label}`,
  });
