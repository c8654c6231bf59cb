import { open, signedIn, type MemberCall, type Route } from '../api.ts';
import { notice, type Notice } from '../data/notifications.ts';
import { stamp, timeText } from '../dates.ts';
import { languageOf, type Language } from '../pages/page.ts';
import { refuse, WholeReply } from '../reply.ts';
import { find, type World } from '../world.ts';
import { sessionName } from './booking/classes/names.ts';
import { isFull, placeOf } from './booking/classes/places.ts';
import { hasOpenList, MINUTES_TO_DECIDE, moveQueue } from './booking/classes/queue.ts';

const NOT_FOUND = 4;
const FREE_PLACE: Record<Language, string> = { es: 'Hay una plaza en', en: 'A place is free in' };

/** Tells the member once of each place that came free for them, and no longer of those that are gone. */
export function followPlaces(world: World, memberId: number): void {
  const offered = world.sessions.flatMap((session) => {
    if (!session.waiting.includes(memberId)) return [];
    moveQueue(world, session);
    const isOpen = hasOpenList(world, session) && !isFull(session) && session.start > new Date();
    if (!isOpen && session.heldFor?.memberId !== memberId) return [];
    return { session, until: isOpen ? null : session.heldFor!.until };
  });
  const isAbout = (told: Notice, { session, until }: (typeof offered)[number]): boolean =>
    told.memberId === memberId && told.place?.sessionId === session.id && told.place.until === until;

  for (const told of world.notices) {
    if (told.memberId !== memberId || !told.place || offered.some((offer) => isAbout(told, offer))) continue;
    const { sessionId, until } = told.place;
    const hasPlace = placeOf(world, find(world.sessions, sessionId)!, memberId) !== undefined;
    if (until === null || until > Date.now() || hasPlace) told.isRead = true;
    else told.type = 'waiting_list_expired';
  }
  for (const offer of offered) {
    if (world.notices.some((told) => isAbout(told, offer))) continue;
    const { session, until } = offer;
    const type = until === null ? 'available_spot' : 'waiting_list_enrolment';
    const language = languageOf(find(world.members, memberId));
    const title = `${FREE_PLACE[language]} ${sessionName(world, session)}`;
    const day = session.start.toLocaleDateString(language, { weekday: 'long', day: 'numeric', month: 'long' });
    const extra = { id_activity_calendar: session.id };
    world.notices.push(
      notice(memberId, type, 'activity', title, `${day}, ${timeText(session.start)}`, {
        extra,
        place: { sessionId: session.id, until },
      }),
    );
  }
}

function unread({ world, sender }: MemberCall): Notice[] {
  followPlaces(world, sender.id);
  return world.notices.filter(({ isRead, memberId }) => memberId === sender.id && !isRead);
}

/** The seconds left are counted here, on the server's clock. */
function extraOf({ extra, place }: Notice) {
  if (!place?.until) return extra;
  const seconds = Math.max(0, Math.ceil((place.until - Date.now()) / 1000));
  return { ...extra, seconds, max_seconds: MINUTES_TO_DECIDE * 60 };
}

export const routes: Route[] = [
  signedIn('POST', 'notifications/getUserUnreadNotifications.php', (call) => ({
    notifications: unread(call).map((told) => {
      const { id, image, isPreviewed, message, page, sentAt, title, type } = told;
      told.isPreviewed = true;
      return {
        id_notification: id,
        title,
        message,
        timestamp: stamp(sentAt),
        post_image: call.picture(image),
        page_redirect: page,
        previewed: isPreviewed,
        extra_params: extraOf(told),
        type,
      };
    }),
  })),

  // The one reply that carries its number beside the data.
  signedIn(
    'POST',
    'notifications/getNumberOfUserUnreadNotification.php',
    (call) => new WholeReply({ number_of_notifications: unread(call).length }),
  ),

  signedIn('POST', 'notifications/openNotificationByUser.php', (call) => {
    const told = find(call.world.notices, call.number('id_notification'));
    if (told?.memberId !== call.sender.id) refuse(NOT_FOUND);
    told.isRead = true;
  }),

  signedIn('POST', 'notifications/setAllNotificationsAsRead.php', (call) => {
    for (const told of unread(call)) told.isRead = true;
  }),

  // No push service stands behind this one: devices are taken note of and never written to.
  signedIn('POST', 'push/registerDevice.php', (call) => {
    call.world.devices.set(call.text('id_device'), call.sender.id);
  }),
  open('POST', 'push/unregisterDevice.php', (call) => {
    call.world.devices.delete(call.text('id_device'));
  }),
];
