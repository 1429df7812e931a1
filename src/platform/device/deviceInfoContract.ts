export interface DeviceInfo {
  manufacturer: string | null;
  brand: string | null;
  /** The model's name, else the one that its owner gave it. */
  name: string | null;
  /** False on an emulator. */
  isPhysical: boolean;
}
