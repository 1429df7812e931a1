import {
  getPendingResultAsync,
  type ImagePickerAsset,
  type ImagePickerOptions,
  launchImageLibraryAsync,
  requestMediaLibraryPermissionsAsync,
  UIImagePickerPreferredAssetRepresentationMode as Representation,
} from 'expo-image-picker';

import { waitForActiveApp } from '../appState';
import { files } from '../files/files';
import type { PhotoPicker, PhotoRequest, PickedPhoto } from './photoPickerContract';
import { plainPhoto } from './plainPhoto';

/**
 * The folder where the picker stores its copies, including the uncropped original of a cropped
 * photo.
 */
const PICKER_FOLDER = `${files.cacheFolder}ImagePicker/`;
/** The folder of the photos that `pick` returns. */
const PHOTO_FOLDER = `${files.cacheFolder}ImageManipulator/`;

/** The request of the open picker. It survives the destruction of the app's window. */
let openRequest: PhotoRequest | undefined;

function optionsFor({ limit = 1, crop, compatible }: PhotoRequest): ImagePickerOptions {
  return {
    mediaTypes: ['images'],
    // No compression here, because `plainPhoto` compresses the photo.
    quality: 1,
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

const remove = (uri: string) => files.remove(uri).catch(() => undefined);

async function plainPhotos(
  assets: readonly ImagePickerAsset[] | null,
  request: PhotoRequest,
): Promise<PickedPhoto[]> {
  const photos: PickedPhoto[] = [];
  try {
    // One at a time, because each photo needs memory for all its pixels.
    for (const asset of assets ?? []) photos.push(await plainPhoto(asset, request));
    return photos;
  } finally {
    await remove(PICKER_FOLDER);
  }
}

export const photoPicker: PhotoPicker = {
  async requestAccess() {
    const permission = await requestMediaLibraryPermissionsAsync().catch(() => undefined);
    await waitForActiveApp();
    return permission?.granted === true;
  },

  async pick(request) {
    openRequest = request;
    try {
      const { assets } = await launchImageLibraryAsync(optionsFor(request));
      // Older phones use a file chooser that ignores the limit.
      return await plainPhotos(assets?.slice(0, request.limit ?? 1) ?? null, request);
    } finally {
      openRequest = undefined;
      await waitForActiveApp();
    }
  },

  async takeInterrupted(purpose) {
    const request = openRequest;
    if (!request || request.purpose !== purpose) return [];
    openRequest = undefined;
    await waitForActiveApp();
    const result = await getPendingResultAsync().catch(() => null);
    if (!result || !('assets' in result)) return [];
    return plainPhotos(result.assets, request).catch(() => []);
  },

  discard: ({ uri }) => remove(uri),

  async left() {
    // These photos may still be taken over by `takeInterrupted`.
    if (openRequest) return [];
    const folders = [PICKER_FOLDER, PHOTO_FOLDER].map((folder) => files.list(folder));
    const found = await Promise.allSettled(folders);
    return found.flatMap((folder) => (folder.status === 'fulfilled' ? folder.value : []));
  },
};
