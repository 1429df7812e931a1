import { untilAppIsInFront } from '../appState';
import type { PhotoPicker, PhotoRequest, PickedPhoto } from './photoPickerContract';

const LONGEST_SQUARE_SIDE = 1024;

function chooseFiles(multiple: boolean): Promise<File[]> {
  const input = Object.assign(document.createElement('input'), {
    type: 'file',
    accept: 'image/*',
    multiple,
    hidden: true,
  });
  return new Promise((resolve) => {
    const answer = () => {
      resolve([...(input.files ?? [])]);
      input.remove();
    };
    input.addEventListener('change', answer);
    input.addEventListener('cancel', answer);
    document.body.append(input);
    input.click();
  });
}

/** A browser has no crop screen: the middle of the photo is taken. */
async function middleSquare(picture: ImageBitmap, name: string, quality: number) {
  const side = Math.min(picture.width, picture.height);
  const size = Math.min(side, LONGEST_SQUARE_SIDE);
  const canvas = new OffscreenCanvas(size, size);
  const [left, top] = [(picture.width - side) / 2, (picture.height - side) / 2];
  canvas.getContext('2d')?.drawImage(picture, left, top, side, side, 0, 0, size, size);
  const type = 'image/jpeg';
  const bytes = await canvas.convertToBlob({ type, quality });
  const file = new File([bytes], `${name.replace(/\.[^.]*$/, '')}.jpg`, { type });
  return { file, width: size, height: size };
}

/** A phone's picker converts a photo of a rare format in the same way. */
function asJpeg(picture: ImageBitmap, quality: number): Promise<Blob> {
  const canvas = new OffscreenCanvas(picture.width, picture.height);
  canvas.getContext('2d')?.drawImage(picture, 0, 0);
  return canvas.convertToBlob({ type: 'image/jpeg', quality });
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
  // What the browser cannot draw is passed on as it is: the caller judges it by its type.
  const picture = await createImageBitmap(chosen).catch(() => undefined);
  const { file, width, height } =
    picture && request.crop
      ? await middleSquare(picture, chosen.name, request.quality)
      : { file: chosen, width: picture?.width, height: picture?.height };
  const isRare = request.compatible && !['image/jpeg', 'image/png'].includes(file.type);
  const bytes = picture && isRare ? await asJpeg(picture, request.quality) : file;
  picture?.close();
  return {
    uri: URL.createObjectURL(file),
    fileName: file.name,
    fileSize: file.size,
    mimeType: file.type || undefined,
    width,
    height,
    base64: request.base64 ? await base64Of(bytes) : undefined,
  };
}

/** The browser's file chooser. A photo that is not cropped keeps its bytes. */
export const photoPicker: PhotoPicker = {
  requestAccess: async () => true,

  async pick(request) {
    const { limit = 1 } = request;
    const chosen = await chooseFiles(limit > 1);
    await untilAppIsInFront();
    return Promise.all(chosen.slice(0, limit).map((file) => photoOf(file, request)));
  },

  takeInterrupted: async () => [],
};
