import type { Device } from '../device/Device';
import { SharedObject } from '../device/SharedObject';

export function video(device: Device) {
  /** The URLs of the videos that were played. */
  const played: string[] = [];
  device.expoView('ExpoVideo', ['player', 'nativeControls']);
  device.expoModule('ExpoVideo', () => ({
    VideoPlayer: class extends SharedObject {
      private uri = '';
      replace() {}
      async replaceAsync(source: { uri: string }) {
        this.uri = source.uri;
      }
      play() {
        played.push(this.uri);
      }
    },
  }));
  return { played };
}
