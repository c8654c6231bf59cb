import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import type { MeasurementSystem } from '@app/models/accounts/user-details';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { SettingsSaver } from './settings-saver';

/** Chooses kilograms or pounds. */
@Service()
export class ChangeMeasurementSystemCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly settingsSaver = inject(SettingsSaver);

  execute(measurementSystem: MeasurementSystem): Promise<UseCaseResult> {
    const request = this.authService.changeAsMember(
      ({ idUser }) => this.apiRoutes.saveUserMeasurementSystemUrl(idUser),
      { weight: measurementSystem },
      ApiMethod.PUT,
    );
    return this.settingsSaver.save(request, { measurementSystem });
  }
}
