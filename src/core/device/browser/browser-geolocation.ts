import { Geolocation, type GeoPosition } from '../geolocation';

export class BrowserGeolocation extends Geolocation {
  async getPermission(): Promise<PermissionState> {
    return (await navigator.permissions.query({ name: 'geolocation' })).state;
  }

  /** A browser asks for permission when the position is first read. */
  async requestPermission(): Promise<PermissionState> {
    await this.getCurrentPosition().catch(() => undefined);
    return this.getPermission();
  }

  getCurrentPosition(): Promise<GeoPosition> {
    return new Promise((resolve, reject) =>
      navigator.geolocation.getCurrentPosition(({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }), reject),
    );
  }
}
