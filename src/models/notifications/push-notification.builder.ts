/*
 * Turns the server's list of notifications into `PushNotification` records and picks an image for
 * each by its type.
 */
import { readFlag, readList, readNumber, readText } from '../common/read';
import type { Reply } from '../common/reply';
import { NO_IMAGE, PushNotification } from './push-notification';
import { PushNotificationType as Type } from './push-notification-type';

const PAYMENT_IMAGE = '/assets/icon/teskcash.svg';

export function buildPushNotifications(notifications: unknown): PushNotification[] {
  return readList(notifications).map((notification) =>
    PushNotification.of({
      id: readNumber(notification['id_notification']),
      title: readText(notification['title']),
      message: readText(notification['message']),
      date: readText(notification['timestamp']),
      img: chooseImage(notification),
      pageRedirect: readText(notification['page_redirect']),
      previewed: readFlag(notification['previewed']),
      extraParams: notification['extra_params'] ?? null,
      type: notification['type'] || Type.OTHER,
    }),
  );
}

/**
 * Only a post brings its own image. Payments and financial penalties share a fixed one, and
 * `NO_IMAGE` marks the rest.
 */
function chooseImage({ type, post_image: postImage }: Reply): string {
  if (type === Type.POST) return readText(postImage) || NO_IMAGE;
  return type === Type.PAYMENT || type === Type.FINANCIAL_PENALTY ? PAYMENT_IMAGE : NO_IMAGE;
}
