import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import type { MeasurementSystem } from '@app/models/accounts/user-details';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { SettingsSaver } from './settings-saver';

/** Chooses kilograms or pounds. */
@Service()
export class ChangeMeasurementSystemCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly settingsSaver = inject(SettingsSaver);

  execute(measurementSystem: MeasurementSystem): Promise<UseCaseResult> {
    return this.settingsSaver.save(
      { measurementSystem },
      ({ idUser }) => this.apiRoutes.saveUserMeasurementSystemUrl(idUser),
      { weight: measurementSystem },
      { method: ApiMethod.PUT },
    );
  }
}
