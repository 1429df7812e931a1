/** An Android notification channel, which the user can configure separately. */
export interface PushChannel {
  id: string;
  name: string;
  /** Alternating pauses and vibrations, in milliseconds. */
  vibrationPattern: number[];
  lightColor: string;
}

export interface PushPermission {
  granted: boolean;
  /** Whether the system would still ask the user. */
  canAskAgain: boolean;
}

/** All fields but the id come unchecked from the sender. */
export interface PushNotification {
  id: string;
  title?: unknown;
  body?: unknown;
  data?: unknown;
}

/** A notification that the user has tapped. */
export type PushTap = PushNotification;

type Unsubscribe = () => void;

/** The device's push service. All operations reject if there is none. */
export interface Push {
  /**
   * Creates a channel of high importance, with a badge, whose content is hidden on a locked screen.
   */
  createPrivateChannel(channel: PushChannel): Promise<void>;
  readPermission(): Promise<PushPermission>;
  /** The app is in the background while the system asks. */
  requestPermission(): Promise<PushPermission>;
  /** Returns the device's token at the push service. On many phones this never settles. */
  token(projectId: string): Promise<string>;
  /** Invalidates the token, so that nothing sent to it arrives any more. Needs a connection. */
  dropToken(): Promise<void>;
  /** Shows notifications even while the app is open, until the returned function is called. */
  showWhileOpen(): Unsubscribe;
  onReceived(listener: () => void): Unsubscribe;
  onTap(listener: (tap: PushTap) => void): Unsubscribe;
  onTokenChange(listener: () => void): Unsubscribe;
  /** Returns the last tap until it is cleared, for example the one that launched the app. */
  lastTap(): Promise<PushTap | null>;
  clearLastTap(): Promise<void>;
  /**
   * Returns the app's notifications in the tray. Android itself shows those that arrive while the app
   * is not open, and then only their title and body are known.
   */
  shown(): Promise<PushNotification[]>;
  /** Removes notifications from the tray. */
  dismiss(notifications: readonly PushNotification[]): Promise<void>;
  /** Removes all notifications of the app from the tray. */
  clearTray(): Promise<void>;
}
