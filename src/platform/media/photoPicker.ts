import {
  type ImagePickerAsset,
  type ImagePickerOptions,
  launchImageLibraryAsync,
  UIImagePickerPreferredAssetRepresentationMode as Representation,
} from 'expo-image-picker';

import { openAbove, waitForActiveApp } from '../appState';
import { files } from '../files/files';
import {
  type PhotoPicker,
  type PhotoRequest,
  type PickedPhoto,
  PickerNotOpened,
} from './photoPickerContract';
import { plainPhoto } from './plainPhoto';

/**
 * The folder where the picker stores its copies, including the uncropped original of a cropped
 * photo.
 */
const PICKER_FOLDER = `${files.cacheFolder}ImagePicker/`;
/** The folder of the photos that `pick` returns. */
const PHOTO_FOLDER = `${files.cacheFolder}ImageManipulator/`;

let failuresInARow = 0;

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
  // Android's picker needs no permission.
  async pick(request) {
    try {
      const { result, hasOpened } = await openAbove(() =>
        launchImageLibraryAsync(optionsFor(request)),
      );
      // If Android destroyed the app's window behind the picker, the library believes until the
      // process ends that the picker is still open, and reports each new one as cancelled.
      if (result.canceled && !hasOpened) throw new PickerNotOpened((failuresInARow += 1) > 1);
      failuresInARow = 0;
      // Older phones use a file chooser that ignores the limit.
      return await plainPhotos(result.assets?.slice(0, request.limit ?? 1) ?? null, request);
    } finally {
      await waitForActiveApp();
    }
  },

  discard: ({ uri }) => remove(uri),

  async left() {
    const folders = [PICKER_FOLDER, PHOTO_FOLDER].map((folder) => files.list(folder));
    const found = await Promise.allSettled(folders);
    return found.flatMap((folder) => (folder.status === 'fulfilled' ? folder.value : []));
  },
};
