import type { Device } from '../device/Device';
import { SharedObject } from '../device/SharedObject';
import { CACHE_FOLDER } from './fileSystem';
import { pictureFile, pictureIn } from './pictureFile';

interface SaveOptions {
  format?: 'jpeg' | 'png' | 'webp';
  base64?: boolean;
}

/** Saves pictures as new files without metadata. A file that is no picture fails in `renderAsync`. */
export function imageManipulator(device: Device) {
  let written = 0;
  const pictures = new WeakMap<object, string>();
  const sources = new WeakMap<object, string>();

  class Image extends SharedObject {
    get width() {
      return 1200;
    }
    get height() {
      return 900;
    }
    async saveAsync({ format = 'jpeg', base64 = false }: SaveOptions = {}) {
      const bytes = pictureFile(`image/${format}`, pictures.get(this) ?? '');
      const extension = format === 'jpeg' ? 'jpg' : format;
      const uri = `${CACHE_FOLDER}ImageManipulator/${(written += 1)}.${extension}`;
      device.writeFile(uri, bytes);
      const { width, height } = this;
      return { uri, width, height, base64: base64 ? bytes.toString('base64') : null };
    }
  }

  class Context extends SharedObject {
    async renderAsync() {
      const image = new Image();
      pictures.set(image, pictureIn(device.files.get(sources.get(this) ?? '')?.bytes));
      return image;
    }
  }

  device.expoModule('ExpoImageManipulator', () => ({
    Context,
    Image,
    manipulate(uri: string) {
      const context = new Context();
      sources.set(context, uri);
      return context;
    },
  }));
}
