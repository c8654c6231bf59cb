import { LocalNotifications, type FileNotice } from '../local-notifications';

export class CapacitorLocalNotifications extends LocalNotifications {
  async requestPermission(): Promise<boolean> {
    const { LocalNotifications: notifications } = await import('@capacitor/local-notifications');
    return (await notifications.requestPermissions()).display === 'granted';
  }

  async show({ id, title, body, uri }: FileNotice): Promise<void> {
    const { LocalNotifications: notifications } = await import('@capacitor/local-notifications');
    // Who has refused notifications would be asked again, and Android would open its settings for an exact time.
    if ((await notifications.checkPermissions()).display !== 'granted') return;
    await notifications.schedule({ notifications: [{ id, title, body, extra: { uri }, isExactNotification: false }] });
  }

  async onTapped(listener: (notice: Pick<FileNotice, 'title' | 'uri'>) => void): Promise<void> {
    const { LocalNotifications: notifications } = await import('@capacitor/local-notifications');
    await notifications.addListener('localNotificationActionPerformed', ({ notification }) =>
      listener({ title: notification.title, uri: notification.extra?.uri ?? '' }),
    );
  }
}
