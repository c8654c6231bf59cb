export interface PushMessage {
  data: Record<string, unknown>;
}

export interface PushChannel {
  id: string;
  name: string;
  importance: 1 | 2 | 3 | 4 | 5;
  vibration: boolean;
}

/** Push notifications. Where they are not available, permission is denied and nothing is emitted. */
export abstract class PushNotifications {
  abstract isAvailable(): boolean;
  abstract hasPermission(): Promise<boolean>;
  abstract requestPermission(): Promise<boolean>;
  abstract register(): Promise<void>;
  abstract onRegistered(listener: (deviceToken: string) => void): Promise<void>;
  abstract onRegistrationFailed(listener: (failure: string) => void): Promise<void>;
  /** Called for a message that arrives while the app is in the foreground. */
  abstract onReceived(listener: (message: PushMessage) => void): Promise<void>;
  abstract onTapped(listener: (message: PushMessage) => void): Promise<void>;
  abstract removeListeners(): Promise<void>;
  abstract removeDelivered(): Promise<void>;
  /** Android only. */
  abstract createChannel(channel: PushChannel): Promise<void>;
}
