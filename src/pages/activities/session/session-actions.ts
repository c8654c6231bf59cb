import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { ActivitySessionOption } from '@app/models/sessions/activity-session-option';
import { CourseSession } from '@app/models/courses/course-session';
import type { PaymentOption } from '@app/models/payment/payment-option';
import { ActivityBookingAction } from '@app/services/activities/activity-booking-action';
import type { MenuAction } from '@app/shared/components/buttons/menu-action';
import type { LoadedSession } from './loaded-session';

export type SessionAction = MenuAction<ActivityBookingAction>;
type ActionLook = Omit<SessionAction, 'id'>;

const LEAVE: ActionLook = { iconClass: 'fal fa-trash-alt', label: 'session_buttons.cancel', text: 'leaveActivity' };
const LEAVE_LIST: ActionLook = { iconClass: 'fal fa-trash-alt', label: 'session_buttons.leave', text: 'leaveWaitingList' };

const LOOKS: Partial<Record<ActivityBookingAction, ActionLook>> = {
  [ActivityBookingAction.GO_HOME]: { iconClass: 'fal fa-home-lg-alt', label: 'session_buttons.class', text: '' },
  [ActivityBookingAction.GO_USERS]: { iconClass: 'fal fa-users', label: 'session_buttons.users', text: 'users_attending' },
  [ActivityBookingAction.GO_WOD]: { iconClass: 'fal fa-dumbbell', label: 'session_buttons.training', text: 'wod' },
  [ActivityBookingAction.GO_TRAINING]: { iconClass: 'fal fa-dumbbell', label: 'session_buttons.training', text: 'training' },
  [ActivityBookingAction.GO_WHITEBOARD]: {
    iconClass: 'fal fa-stopwatch',
    label: 'session_buttons.whiteboard',
    text: 'enter_your_result',
  },
  [ActivityBookingAction.GO_CONVERSATION]: { iconClass: 'fal fa-comments', label: 'conversation', text: 'activity_chat' },
  [ActivityBookingAction.GO_TICKETS]: { iconClass: 'fal fa-ticket-alt', label: 'tickets', text: 'tickets' },
  [ActivityBookingAction.GO_LIVE_VIDEO]: {
    iconClass: 'fal fa-clapperboard-play',
    label: 'session_buttons.live',
    text: 'liveBroadcastVideo',
  },
  [ActivityBookingAction.PAY_BOOKING]: { iconClass: 'fal fa-credit-card', label: 'pay', text: 'pay_now' },
  [ActivityBookingAction.OPEN_DOOR]: { iconClass: 'fal fa-unlock-alt', label: 'session_buttons.door', text: 'openDoor' },
};

/** Everything else is a section of the page. */
const DEEDS = new Set([ActivityBookingAction.PAY_BOOKING, ActivityBookingAction.OPEN_DOOR, ActivityBookingAction.DELETE_BOOKING]);

const STAYS_WHEN_CANCELLED = new Set([
  ActivityBookingAction.GO_HOME,
  ActivityBookingAction.GO_USERS,
  ActivityBookingAction.GO_WOD,
  ActivityBookingAction.GO_TRAINING,
  ActivityBookingAction.GO_CONVERSATION,
]);

export function isSection(id: ActivityBookingAction): boolean {
  return !DEEDS.has(id);
}

/** All that the member can look at and do in a session, in the order of the round buttons. */
export function sessionActions(loaded: LoadedSession, paymentMode: PaymentOption): SessionAction[] {
  const { session, payable, opensDoors, whiteboard, wod } = loaded;
  const isOption = session instanceof ActivitySessionOption;
  const isBooked = session instanceof ActivitySessionAttended;
  const training = session instanceof CourseSession ? session.trainingDescription : session.trainingDescriptionHtml;
  const hasUsers =
    !(session instanceof CourseSession) && session.activityAllowShowAttendingUsers && session.attendingUsers.length > 0;
  const canLeave = isOption ? session.userInfo.waiting : isBooked && session.canCancelWithoutLateCancellationPayment();

  const offered: [ActivityBookingAction, boolean][] = [
    [ActivityBookingAction.GO_HOME, true],
    [ActivityBookingAction.GO_USERS, hasUsers],
    [ActivityBookingAction.GO_WOD, wod !== null],
    [ActivityBookingAction.GO_TRAINING, training !== '' && !wod],
    [ActivityBookingAction.GO_WHITEBOARD, isBooked && whiteboard !== null],
    [ActivityBookingAction.GO_CONVERSATION, isBooked && session.showConversation()],
    [ActivityBookingAction.GO_TICKETS, isBooked && session.bookingQRs.length > 0],
    [ActivityBookingAction.GO_LIVE_VIDEO, isBooked && session.hasLiveBroadcast()],
    [ActivityBookingAction.PAY_BOOKING, payable.includes(paymentMode)],
    [ActivityBookingAction.OPEN_DOOR, opensDoors],
    [ActivityBookingAction.DELETE_BOOKING, canLeave],
  ];
  // Nothing is left to do in a cancelled session, but to read and to write about it.
  const isCancelled = session instanceof CourseSession ? session.cancelled : session.isCancelled;
  return offered
    .filter(([id, isOffered]) => isOffered && (!isCancelled || STAYS_WHEN_CANCELLED.has(id)))
    .map(([id]) => ({ id, ...(LOOKS[id] ?? (isOption ? LEAVE_LIST : LEAVE)) }));
}
