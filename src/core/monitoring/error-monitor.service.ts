import { inject, Service } from '@angular/core';
import { environment } from '@app/environments/environment';
import { DeviceInfo } from '../device/device-info';
import { errorAgent } from './error-agent';

/** Metadata of every error report: build, device and member. */
@Service()
export class ErrorMonitorService {
  private readonly deviceInfo = inject(DeviceInfo);

  addApplicationMetaData(): void {
    errorAgent.addMetadata('idApplication', environment.name);
  }

  async addDeviceMetaData(): Promise<void> {
    const model = await this.deviceInfo.getModel().catch(() => '');
    errorAgent.addMetadata('deviceModel', model);
  }

  addMyDetailsMetaData(idUser: number, idApplication: number): void {
    errorAgent.addMetadata('idUser', String(idUser));
    errorAgent.addMetadata('idCenter', String(idApplication));
  }

  removeMyDetailsMetaData(): void {
    errorAgent.removeMetadata('idUser');
    errorAgent.removeMetadata('idCenter');
  }
}
