/** A kind of notification that Android lets its user set up by itself. */
export interface PushChannel {
  id: string;
  name: string;
  /** Pauses and pulses in turn, in milliseconds. */
  vibrationPattern: number[];
  lightColor: string;
}

export interface PushPermission {
  granted: boolean;
  /** Whether the system would still show its question. */
  canAskAgain: boolean;
}

/** A notification that its reader has tapped. All but the id is the sender's, and unchecked. */
export interface PushTap {
  id: string;
  title?: unknown;
  body?: unknown;
  data?: unknown;
}

type Unsubscribe = () => void;

/** The device's push service. Each operation fails where there is none. */
export interface Push {
  /** Of high importance, with a badge, and without its content on a locked screen. */
  createPrivateChannel(channel: PushChannel): Promise<void>;
  readPermission(): Promise<PushPermission>;
  /** The system's question puts the app in the background. */
  requestPermission(): Promise<PushPermission>;
  /** The address of this device at the relay. On many phones it never comes. */
  token(projectId: string): Promise<string>;
  /** Ends the address, so that nothing sent to it shows here any more. Needs a connection. */
  dropToken(): Promise<void>;
  /** Until this is undone, a notification shows also while the app is open. */
  showWhileOpen(): Unsubscribe;
  onReceived(listener: () => void): Unsubscribe;
  onTap(listener: (tap: PushTap) => void): Unsubscribe;
  onTokenChange(listener: () => void): Unsubscribe;
  /** The last tap until it is cleared, such as the one that launched the app. */
  lastTap(): Promise<PushTap | null>;
  clearLastTap(): Promise<void>;
  /** Takes away those notifications that the app shows whose data is meant. */
  dismiss(isMeant: (data: unknown) => boolean): Promise<void>;
  /** Takes away all notifications that the app shows. */
  clearTray(): Promise<void>;
}
