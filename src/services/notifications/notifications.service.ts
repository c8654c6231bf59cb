import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { parseDate } from '@app/models/common/parse-date';
import { readList, readNumber } from '@app/models/common/read';
import { withData } from '@app/models/common/reply-data';
import { replyError } from '@app/models/common/reply-error';
import type { Sent } from '@app/models/common/use-case-result';
import type { PushNotification } from '@app/models/notifications/push-notification';
import { buildPushNotifications } from '@app/models/notifications/push-notification.builder';
import { map, type Observable } from 'rxjs';

/** What the centre tells the member. */
@Service()
export class NotificationsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly routingService = inject(RoutingService);

  /** The newest first. Null without an answer. */
  getAllUnreadNotifications(): Observable<PushNotification[] | null> {
    const time = ({ date }: PushNotification) => parseDate(date).getTime() || 0;
    return this.authService
      .callAsMember(this.apiRoutes.getUserNotificationsUrl())
      .pipe(map(withData((data) => buildPushNotifications(data['notifications']).sort((one, other) => time(other) - time(one)))));
  }

  /** The reply has it beside its data. Null without an answer. */
  getNumberOfUnread(): Observable<number | null> {
    return this.authService
      .callAsMember(this.apiRoutes.getNumberOfUserUnreadNotificationUrl())
      .pipe(map((reply) => (reply && replyError(reply) === undefined ? readNumber(reply['number_of_notifications']) : null)));
  }

  markAsOpen(idNotification: number): Promise<Sent> {
    const params = { id_notification: idNotification };
    return this.authService.send(this.apiRoutes.openNotificationByUserUrl(), params, { hasOwnLoader: true });
  }

  markAllAsRead(): Promise<Sent> {
    return this.authService.send(this.apiRoutes.setAllNotificationsAsReadUrl(), {}, { errors: '', hasOwnLoader: true });
  }

  /** Opens the page that a notice is about; the home page for one without. */
  goToItsView({ extraParams, pageRedirect }: PushNotification): void {
    const id = (name: string) => readNumber(extraParams?.[name]);
    const { routingService } = this;
    switch (pageRedirect) {
      case 'conversation':
        routingService.goToMessage(id('id_conversation'));
        return;
      case 'my-activities':
      case 'my-bookings':
        routingService.goToMyBookings();
        return;
      case 'my-courses':
        routingService.goToCoursesList();
        return;
      case 'activity':
      case 'activities':
      case 'confirm-activity':
        routingService.goToSession(id('id_activity_calendar'));
        return;
      case 'booking':
        routingService.goToResourceBookingView(id('id_booking'));
        return;
      case 'course':
        routingService.goToCourseDetails(id('id_course'));
        return;
      case 'post':
        routingService.goToPostDetails(id('id_post'));
        return;
      case 'wod-result':
      case 'whiteboard':
        routingService.goToWodDetails(id('id_wod'));
        return;
      case 'user-membership':
        routingService.goToUserMembershipDetails(id('id_user_membership'));
        return;
      case 'financial':
        routingService.goToMyFinance();
        return;
      case 'documents': {
        const idDocuments = readList<unknown>(extraParams).map(Number);
        if (idDocuments.length) routingService.goToSelectedDocument(idDocuments);
        else routingService.goToDocuments();
        return;
      }
      case 'penalties':
        routingService.goToMyPenalties();
        return;
      default:
        routingService.goToDashboard();
    }
  }
}
