/*
 * Checks which icons a notice gets and whether its card can be swiped, going through both the
 * notice and the card built from it.
 */
import { describe, expect, it } from 'vitest';
import { NotificationCard } from './notification-card';
import { PushNotification } from './push-notification';
import { PushNotificationType as Type } from './push-notification-type';

describe('a notice', () => {
  // The waiting list rows differ only in `extraParams`: with `action_not_required` set, the end
  // icon goes and swiping is allowed. False and null both leave the chevron and forbid the swipe.
  it.each`
    type                           | extraParams                       | icon                 | end                       | swipe
    ${Type.OTHER}                  | ${null}                           | ${'fal fa-question'} | ${'fal fa-chevron-right'} | ${false}
    ${'not known yet'}             | ${null}                           | ${'fal fa-question'} | ${'fal fa-chevron-right'} | ${false}
    ${Type.AVAILABLE_SPOT}         | ${null}                           | ${'fal fa-running'}  | ${''}                     | ${true}
    ${Type.WAITING_LIST_ENROLMENT} | ${{ action_not_required: true }}  | ${'fal fa-running'}  | ${''}                     | ${true}
    ${Type.WAITING_LIST_ENROLMENT} | ${{ action_not_required: false }} | ${'fal fa-running'}  | ${'fal fa-chevron-right'} | ${false}
    ${Type.WAITING_LIST_ENROLMENT} | ${null}                           | ${'fal fa-running'}  | ${'fal fa-chevron-right'} | ${false}
  `('$type with $extraParams: swipe $swipe', ({ type, extraParams, icon, end, swipe }) => {
    const notice = PushNotification.of({ id: 1, extraParams, type });
    const card = NotificationCard.of({ data: notice, icon: notice.getIcon(), endIcon: notice.getEndIcon() });
    // The swipe is asked of a copy, which also shows that `copy` keeps the notice in `data` when
    // only `swiped` changes.
    expect([card.icon, card.endIcon, card.copy({ swiped: true }).swipeAvailable()]).toEqual([icon, end, swipe]);
    // No image was given, so `img` still holds the `NO_IMAGE` default.
    expect(notice.hasImage()).toBe(false);
  });
});
