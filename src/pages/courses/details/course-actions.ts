import { CourseUserAttended } from '@app/models/courses/course-user-attended';
import { CourseUserOnWaitingList } from '@app/models/courses/course-user-on-waiting-list';
import type { UserCourse } from '@app/services/courses/courses.service';
import type { MenuAction } from '@app/shared/components/buttons/menu-action';

/** The round buttons of a course's page: sections to show and actions to take. */
export enum CourseBookingAction {
  GO_HOME = 0,
  GO_SESSIONS = 1,
  PAY = 3,
  LEAVE = 4,
  GO_TRAINING = 5,
}

export type CourseAction = MenuAction<CourseBookingAction>;

const TRAINING = { iconClass: 'fal fa-dumbbell', label: 'session_buttons.training', text: 'training' } as const;

/** What there is to see of a course and to do with it, the way out last. */
export function courseActions(course: UserCourse, canPay: boolean): CourseAction[] {
  const leaveText = leaveTextOf(course);
  const actions: (CourseAction | false)[] = [
    { id: CourseBookingAction.GO_HOME, iconClass: 'fal fa-home-lg-alt', label: 'course', text: 'course' },
    { id: CourseBookingAction.GO_SESSIONS, iconClass: 'fal fa-clipboard-list', label: 'sessions', text: 'sessions' },
    course.trainingDescription !== '' && { id: CourseBookingAction.GO_TRAINING, ...TRAINING },
    canPay && { id: CourseBookingAction.PAY, iconClass: 'fal fa-credit-card', label: 'pay', text: 'pay_now' },
    leaveText !== '' && { id: CourseBookingAction.LEAVE, iconClass: 'fal fa-trash-alt', label: 'leave_short', text: leaveText },
  ];
  return actions.filter((action) => action !== false);
}

function leaveTextOf(course: UserCourse): CourseAction['text'] {
  if (course instanceof CourseUserAttended) return course.canLeaveCourse ? 'leaveCourse' : '';
  if (!(course instanceof CourseUserOnWaitingList) || !course.canLeaveWaitingList) return '';
  return course.isOnDraw ? 'leaveDrawList' : 'leaveWaitingList';
}
