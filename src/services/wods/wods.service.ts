import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { replyData } from '@app/models/common/reply-data';
import type { Wod } from '@app/models/wod/wod';
import { WodBuilder } from '@app/models/wod/wod.builder';
import { map, type Observable } from 'rxjs';

/** The workouts of the day. Null stands for no answer. */
@Service()
export class WodsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly wodBuilder = inject(WodBuilder);

  getWod(idWod: number): Observable<Wod | null> {
    return this.authService.callAsMember(this.apiRoutes.getWodUrl(), { id_wod: idWod }).pipe(
      map((reply) => {
        const wod = replyData(reply)?.['wod'];
        return wod ? this.wodBuilder.buildWod(wod) : null;
      }),
    );
  }
}
