/** The account that a tapped push opened the app for. */
export interface NotificationData {
  idUser: number | null;
  idApplication: number | null;
  otherUserNotification: boolean;
}

/** Read all over the core while the app switches accounts; `NotificationsManager.notificationData` is this record. */
export const openedNotification: { data: NotificationData } = {
  data: { idUser: null, idApplication: null, otherUserNotification: false },
};
