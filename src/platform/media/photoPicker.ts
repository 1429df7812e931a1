import {
  getPendingResultAsync,
  type ImagePickerAsset,
  type ImagePickerOptions,
  launchImageLibraryAsync,
  requestMediaLibraryPermissionsAsync,
  UIImagePickerPreferredAssetRepresentationMode as Representation,
} from 'expo-image-picker';

import { untilAppIsInFront } from '../appState';
import type { PhotoPicker, PhotoRequest, PickedPhoto } from './photoPickerContract';

/** What the picker is open for. It outlives the app's window. */
let openPurpose: string | undefined;

function optionsFor(request: PhotoRequest): ImagePickerOptions {
  const { quality, limit = 1, crop, base64 = false, compatible } = request;
  return {
    mediaTypes: ['images'],
    quality,
    base64,
    exif: false,
    defaultTab: 'photos',
    ...(crop && { allowsEditing: true, aspect: [1, 1], shape: crop }),
    ...(limit > 1 && {
      allowsMultipleSelection: true,
      selectionLimit: limit,
      orderedSelection: true,
    }),
    ...(compatible && {
      shouldDownloadFromNetwork: true,
      preferredAssetRepresentationMode: Representation.Compatible,
    }),
  };
}

const photoOf = (asset: ImagePickerAsset): PickedPhoto => ({
  uri: asset.uri,
  fileName: asset.fileName ?? undefined,
  fileSize: asset.fileSize ?? undefined,
  mimeType: asset.mimeType ?? undefined,
  width: asset.width,
  height: asset.height,
  assetId: asset.assetId ?? undefined,
  base64: asset.base64 ?? undefined,
});

export const photoPicker: PhotoPicker = {
  async requestAccess() {
    const answer = await requestMediaLibraryPermissionsAsync().catch(() => undefined);
    await untilAppIsInFront();
    return answer?.granted === true;
  },

  async pick(request) {
    openPurpose = request.purpose;
    try {
      const { assets } = await launchImageLibraryAsync(optionsFor(request));
      // The file chooser that stands in for the picker on older phones knows no limit.
      return (assets ?? []).slice(0, request.limit ?? 1).map(photoOf);
    } finally {
      openPurpose = undefined;
      await untilAppIsInFront();
    }
  },

  async takeInterrupted(purpose) {
    if (purpose !== openPurpose) return [];
    openPurpose = undefined;
    await untilAppIsInFront();
    const result = await getPendingResultAsync().catch(() => null);
    return result && 'assets' in result ? (result.assets ?? []).map(photoOf) : [];
  },
};
