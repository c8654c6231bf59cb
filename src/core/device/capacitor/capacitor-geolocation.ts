import type { PermissionStatus } from '@capacitor/geolocation';
import { Geolocation, type GeoPosition } from '../geolocation';

export class CapacitorGeolocation extends Geolocation {
  async getPermission(): Promise<PermissionState> {
    const { Geolocation: geolocation } = await import('@capacitor/geolocation');
    return readStatus(await geolocation.checkPermissions());
  }

  async requestPermission(): Promise<PermissionState> {
    const { Geolocation: geolocation } = await import('@capacitor/geolocation');
    return readStatus(await geolocation.requestPermissions());
  }

  async getCurrentPosition(): Promise<GeoPosition> {
    const { Geolocation: geolocation } = await import('@capacitor/geolocation');
    const { latitude, longitude } = (await geolocation.getCurrentPosition()).coords;
    return { latitude, longitude };
  }
}

function readStatus({ location, coarseLocation }: PermissionStatus): PermissionState {
  const states = [location, coarseLocation];
  if (states.includes('granted')) return 'granted';
  return states.every((state) => state === 'denied') ? 'denied' : 'prompt';
}
