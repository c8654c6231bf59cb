/*
 * Represents one notice and derives from its type how it looks: the main icon, a second icon and
 * the icon at the end of the row. Two tables hold the icons by type, and the methods add the
 * fallbacks and the one case that also depends on `extraParams`. The notification card reuses that
 * same case to allow a swipe.
 */
import { DataRecord } from '../common/data-record';
import { readFlag } from '../common/read';
import type { Reply } from '../common/reply';
import { PushNotificationType as Type } from './push-notification-type';

/**
 * Stands in `img` for a missing image. The builder writes it and `hasImage` compares with it, so
 * both must use this constant.
 */
export const NO_IMAGE = 'no_image';

/**
 * `Partial` lets a type go without an entry; `getIcon` then shows the question mark, also for a
 * type unknown to the app.
 */
const ICONS: Readonly<Partial<Record<Type, string>>> = {
  [Type.AVAILABLE_SPOT]: 'fal fa-running',
  [Type.WAITING_LIST_ENROLMENT]: 'fal fa-running',
  [Type.ACTIVITY]: 'far fa-check',
  [Type.BOOKING_CONFIRMATION]: 'far fa-check',
  [Type.BOOKING_CANCELLED]: 'fal fa-times',
  [Type.WAITING_LIST_EXPIRED]: 'fal fa-times',
  [Type.BOOKING_REMINDER]: 'fal fa-lightbulb-on',
  [Type.CONVERSATION]: 'fal fa-comments',
  [Type.WOD]: 'fal fa-stopwatch',
  [Type.POST]: 'fal fa-newspaper',
  [Type.PAYMENT]: 'fal fa-credit-card',
  [Type.TERMS_AND_CONDITIONS_DOCUMENT_MODIFIED]: 'fal fa-file-signature',
  [Type.TERMS_AND_CONDITIONS_DOCUMENT_SIGNATURE_REQUIRED]: 'fal fa-file-signature priority-notification',
  [Type.PENALTY]: 'fal fa-whistle',
  [Type.FINANCIAL_PENALTY]: 'fal fa-whistle',
};

/**
 * A type without an entry gets the chevron, while a blank entry means no icon at all.
 */
const END_ICONS: Readonly<Partial<Record<Type, string>>> = {
  [Type.CONVERSATION]: 'fal fa-comments',
  [Type.PAYMENT]: 'fal fa-credit-card',
  [Type.FINANCIAL_PENALTY]: 'fal fa-credit-card',
  [Type.POST]: '',
  [Type.AVAILABLE_SPOT]: '',
};

/** One notice of the centre. */
export class PushNotification extends DataRecord {
  readonly id: number = 0;
  readonly title: string = '';
  readonly message: string = '';
  readonly date: string = '';
  readonly img: string = NO_IMAGE;
  /** The page that the notice leads to. */
  readonly pageRedirect: string = '';
  readonly previewed: boolean = false;
  /** What the notice's type needs besides, as the server sends it. */
  readonly extraParams: Reply | null = null;
  readonly type: Type = Type.OTHER;

  getIcon(): string {
    return ICONS[this.type] ?? 'fal fa-question';
  }

  getSecondaryIcon(): string {
    return this.type === Type.FINANCIAL_PENALTY ? 'fal fa-credit-card' : '';
  }

  getEndIcon(): string {
    // The enrolment check comes first because the type alone can't decide: WAITING_LIST_ENROLMENT
    // has no entry and would get the chevron. `??` rather than `||` keeps blank entries blank.
    return this.isEnrolmentWithoutAction() ? '' : (END_ICONS[this.type] ?? 'fal fa-chevron-right');
  }

  hasImage(): boolean {
    // An empty `img` counts as no image too, just like the marker.
    return Boolean(this.img) && this.img !== NO_IMAGE;
  }

  /** The member got the place from the waiting list and has nothing to confirm. */
  isEnrolmentWithoutAction(): boolean {
    return this.type === Type.WAITING_LIST_ENROLMENT && readFlag(this.extraParams?.['action_not_required']);
  }
}
