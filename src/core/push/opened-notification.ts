/** The account that a tapped push opened the app for. */
export interface NotificationData {
  idUser: number | null;
  idApplication: number | null;
  otherUserNotification: boolean;
}

/** Set while the app switches accounts for a tapped push. Also readable as `NotificationsManager.notificationData`. */
export const openedNotification: { data: NotificationData } = {
  data: { idUser: null, idApplication: null, otherUserNotification: false },
};
