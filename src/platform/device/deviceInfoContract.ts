export interface DeviceInfo {
  manufacturer: string | null;
  brand: string | null;
  /** The model name, or else the name that the owner gave the device. */
  name: string | null;
  /** False on an emulator. */
  isPhysical: boolean;
}
