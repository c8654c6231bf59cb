import { Injectable, Pipe, type PipeTransform } from '@angular/core';
import type { BackgroundColorClass } from '@app/models/common/enumerations';
import type { ActivitySessionDto } from '@app/models/sessions/calendar/activity-session-dto';

@Injectable({ providedIn: 'root' })
@Pipe({ name: 'activityBadgeColor' })
export class ActivityBadgeColorPipe implements PipeTransform {
  transform({ userInfo }: ActivitySessionDto): BackgroundColorClass | '' {
    if (userInfo.attending) return 'green__background';
    return userInfo.waiting ? 'yellow__background' : '';
  }
}
