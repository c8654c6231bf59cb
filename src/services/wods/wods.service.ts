import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { readList } from '@app/models/common/read';
import { replyData } from '@app/models/common/reply-data';
import type { Wod } from '@app/models/wod/wod';
import type { WodDetails } from '@app/models/wod/wod-details';
import { WodDetailsBuilder } from '@app/models/wod/wod-details.builder';
import { WodBuilder } from '@app/models/wod/wod.builder';
import { map, type Observable } from 'rxjs';

/** The workouts of the day. Null stands for no answer. */
@Service()
export class WodsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly wodBuilder = inject(WodBuilder);
  private readonly wodDetailsBuilder = inject(WodDetailsBuilder);

  getWod(idWod: number): Observable<Wod | null> {
    return this.authService.callAsMember(this.apiRoutes.getWodUrl(), { id_wod: idWod }).pipe(
      map((reply) => {
        const wod = replyData(reply)?.['wod'];
        return wod ? this.wodBuilder.buildWod(wod) : null;
      }),
    );
  }

  getMyWods(): Observable<Wod[] | null> {
    return this.authService.callAsMember(this.apiRoutes.getMyWodsUrl()).pipe(
      map((reply) => {
        const wods: unknown = replyData(reply)?.['wods'];
        return Array.isArray(wods) ? readList(wods).map((wod) => this.wodBuilder.buildWod(wod)) : null;
      }),
    );
  }

  /** The board with everybody's results. */
  getWodDetails(idWod: number): Observable<WodDetails | null> {
    return this.authService.callAsMember(this.apiRoutes.getMyWodDetailsUrl(), { id_wod: idWod }).pipe(
      map((reply) => {
        const data = replyData(reply);
        return Array.isArray(data?.['wod_whiteboard']) ? this.wodDetailsBuilder.buildWodDetails(data) : null;
      }),
    );
  }
}
