import { waitForActiveApp } from '../appState';
import type { PhotoPicker, PhotoRequest, PickedPhoto } from './photoPickerContract';

const MAX_SQUARE_SIDE = 1024;

function chooseFiles(multiple: boolean): Promise<File[]> {
  const input = Object.assign(document.createElement('input'), {
    type: 'file',
    accept: 'image/*',
    multiple,
    hidden: true,
  });
  return new Promise((resolve) => {
    const finish = () => {
      resolve([...(input.files ?? [])]);
      input.remove();
    };
    input.addEventListener('change', finish);
    input.addEventListener('cancel', finish);
    document.body.append(input);
    input.click();
  });
}

/** Converts a photo to JPEG. A browser has no crop screen, so the middle of the photo is used. */
async function convertToJpeg(picture: ImageBitmap, name: string, { crop, quality }: PhotoRequest) {
  const side = Math.min(picture.width, picture.height);
  const [width, height] = crop ? [side, side] : [picture.width, picture.height];
  const scale = crop ? Math.min(1, MAX_SQUARE_SIDE / side) : 1;
  const canvas = new OffscreenCanvas(Math.round(width * scale), Math.round(height * scale));
  const [left, top] = [(picture.width - width) / 2, (picture.height - height) / 2];
  canvas
    .getContext('2d')
    ?.drawImage(picture, left, top, width, height, 0, 0, canvas.width, canvas.height);
  const type = 'image/jpeg';
  const bytes = await canvas.convertToBlob({ type, quality });
  const file = new File([bytes], `${name.replace(/\.[^.]*$/, '')}.jpg`, { type });
  return { file, width: canvas.width, height: canvas.height };
}

function base64Of(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^[^,]*,/, ''));
    reader.onerror = () => reject(new Error('The photo could not be read'));
    reader.readAsDataURL(file);
  });
}

async function photoOf(chosen: File, request: PhotoRequest): Promise<PickedPhoto> {
  // A file that the browser cannot decode is returned unchanged, and the caller must check its
  // type.
  const picture = await createImageBitmap(chosen).catch(() => undefined);
  const isPlain = !request.crop && ['image/jpeg', 'image/png'].includes(chosen.type);
  const { file, width, height } =
    picture && !isPlain
      ? await convertToJpeg(picture, chosen.name, request)
      : { file: chosen, width: picture?.width, height: picture?.height };
  picture?.close();
  return {
    uri: URL.createObjectURL(file),
    fileName: file.name,
    fileSize: file.size,
    mimeType: file.type || undefined,
    width,
    height,
    base64: request.base64 ? await base64Of(file) : undefined,
  };
}

/** Uses the browser's file chooser. JPEG and PNG files that are not cropped stay unchanged. */
export const photoPicker: PhotoPicker = {
  async pick(request) {
    const { limit = 1 } = request;
    const chosen = await chooseFiles(limit > 1);
    await waitForActiveApp();
    return Promise.all(chosen.slice(0, limit).map((file) => photoOf(file, request)));
  },

  discard: async ({ uri }) => URL.revokeObjectURL(uri),
  left: async () => [],
};
