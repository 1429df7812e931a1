import {
  getPendingResultAsync,
  type ImagePickerAsset,
  type ImagePickerOptions,
  launchImageLibraryAsync,
  requestMediaLibraryPermissionsAsync,
  UIImagePickerPreferredAssetRepresentationMode as Representation,
} from 'expo-image-picker';

import { untilAppIsInFront } from '../appState';
import { files } from '../files/files';
import type { PhotoPicker, PhotoRequest, PickedPhoto } from './photoPickerContract';
import { plainPhoto } from './plainPhoto';

/** Where the picker leaves its copies, a cropped photo's uncropped copy among them. */
const PICKER_FOLDER = `${files.cacheFolder}ImagePicker/`;
/** Where the photos lie that are handed out. */
const PHOTO_FOLDER = `${files.cacheFolder}ImageManipulator/`;

/** What the picker is open for. It outlives the app's window. */
let openRequest: PhotoRequest | undefined;

function optionsFor({ limit = 1, crop, compatible }: PhotoRequest): ImagePickerOptions {
  return {
    mediaTypes: ['images'],
    // The picker copies the file as it is. The photo is compressed once, when it is written anew.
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
    // One after the other: each takes as much memory as it has pixels.
    for (const asset of assets ?? []) photos.push(await plainPhoto(asset, request));
    return photos;
  } finally {
    await remove(PICKER_FOLDER);
  }
}

export const photoPicker: PhotoPicker = {
  async requestAccess() {
    const answer = await requestMediaLibraryPermissionsAsync().catch(() => undefined);
    await untilAppIsInFront();
    return answer?.granted === true;
  },

  async pick(request) {
    openRequest = request;
    try {
      const { assets } = await launchImageLibraryAsync(optionsFor(request));
      // The file chooser that stands in for the picker on older phones knows no limit.
      return await plainPhotos(assets?.slice(0, request.limit ?? 1) ?? null, request);
    } finally {
      openRequest = undefined;
      await untilAppIsInFront();
    }
  },

  async takeInterrupted(purpose) {
    const request = openRequest;
    if (!request || request.purpose !== purpose) return [];
    openRequest = undefined;
    await untilAppIsInFront();
    const result = await getPendingResultAsync().catch(() => null);
    if (!result || !('assets' in result)) return [];
    return plainPhotos(result.assets, request).catch(() => []);
  },

  discard: ({ uri }) => remove(uri),

  async left() {
    // What was picked just before the window went has yet to be taken.
    if (openRequest) return [];
    const folders = [PICKER_FOLDER, PHOTO_FOLDER].map((folder) => files.list(folder));
    const found = await Promise.allSettled(folders);
    return found.flatMap((folder) => (folder.status === 'fulfilled' ? folder.value : []));
  },
};
