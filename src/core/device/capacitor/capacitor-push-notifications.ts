import { DevicePlatform } from '../device-platform';
import { PushNotifications, type PushChannel, type PushMessage } from '../push-notifications';

export class CapacitorPushNotifications extends PushNotifications {
  isAvailable(): boolean {
    return DevicePlatform.hasPlugin('PushNotifications');
  }

  async hasPermission(): Promise<boolean> {
    const { PushNotifications: push } = await import('@capacitor/push-notifications');
    return (await push.checkPermissions()).receive === 'granted';
  }

  async requestPermission(): Promise<boolean> {
    const { PushNotifications: push } = await import('@capacitor/push-notifications');
    return (await push.requestPermissions()).receive === 'granted';
  }

  async register(): Promise<void> {
    const { PushNotifications: push } = await import('@capacitor/push-notifications');
    await push.register();
  }

  async onRegistered(listener: (deviceToken: string) => void): Promise<void> {
    const { PushNotifications: push } = await import('@capacitor/push-notifications');
    await push.addListener('registration', ({ value }) => listener(value));
  }

  async onRegistrationFailed(listener: (failure: string) => void): Promise<void> {
    const { PushNotifications: push } = await import('@capacitor/push-notifications');
    await push.addListener('registrationError', ({ error }) => listener(String(error)));
  }

  async onReceived(listener: (message: PushMessage) => void): Promise<void> {
    const { PushNotifications: push } = await import('@capacitor/push-notifications');
    await push.addListener('pushNotificationReceived', listener);
  }

  async onTapped(listener: (message: PushMessage) => void): Promise<void> {
    const { PushNotifications: push } = await import('@capacitor/push-notifications');
    await push.addListener('pushNotificationActionPerformed', ({ notification }) => listener(notification));
  }

  async removeListeners(): Promise<void> {
    const { PushNotifications: push } = await import('@capacitor/push-notifications');
    await push.removeAllListeners();
  }

  async removeDelivered(): Promise<void> {
    const { PushNotifications: push } = await import('@capacitor/push-notifications');
    await push.removeAllDeliveredNotifications();
  }

  async createChannel(channel: PushChannel): Promise<void> {
    const { PushNotifications: push } = await import('@capacitor/push-notifications');
    await push.createChannel(channel);
  }
}
