import { LocalNotifications, type FileNotice } from '../local-notifications';

export class CapacitorLocalNotifications extends LocalNotifications {
  async requestPermission(): Promise<boolean> {
    const { LocalNotifications: notifications } = await import('@capacitor/local-notifications');
    return (await notifications.requestPermissions()).display === 'granted';
  }

  async show({ id, title, body, uri }: FileNotice): Promise<void> {
    const { LocalNotifications: notifications } = await import('@capacitor/local-notifications');
    await notifications.schedule({ notifications: [{ id, title, body, extra: { uri } }] });
  }

  async onTapped(listener: (notice: Pick<FileNotice, 'title' | 'uri'>) => void): Promise<void> {
    const { LocalNotifications: notifications } = await import('@capacitor/local-notifications');
    await notifications.addListener('localNotificationActionPerformed', ({ notification }) =>
      listener({ title: notification.title, uri: notification.extra?.uri ?? '' }),
    );
  }
}
