import { inject, Service } from '@angular/core';
import type { SocialCenter } from '@app/core/api/tesklink.service';
import { Geolocation, type GeoPosition } from '@app/core/device/geolocation';
import { catchError, defer, firstValueFrom, of, timeout } from 'rxjs';

const EARTH_DIAMETER = 12742;
/** A question about the position that nobody answers must not hide the centres. */
const LONGEST_WAIT = 5000;

/** Sorts centres by their distance from the device. */
@Service()
export class GeolocationService {
  private readonly geolocation = inject(Geolocation);

  /** Asks the member once when nothing is decided yet. */
  async checkPermission(): Promise<boolean> {
    const permission = await this.geolocation.getPermission();
    return (permission === 'prompt' ? await this.geolocation.requestPermission() : permission) === 'granted';
  }

  /** Null when the position is not known. */
  async sortSocialCentersByProximity(centers: SocialCenter[]): Promise<SocialCenter[] | null> {
    const position = await firstValueFrom(
      defer(() => this.getPosition()).pipe(
        timeout(LONGEST_WAIT),
        catchError(() => of(null)),
      ),
    );
    if (!position) return null;
    const distance = ({ coordinates }: SocialCenter) => this.calculateDistance(position, coordinates);
    return centers.toSorted((one, other) => distance(one) - distance(other));
  }

  /** In kilometres, along the surface of the earth. */
  calculateDistance(from: GeoPosition, to: GeoPosition): number {
    const radians = (degrees: number) => (degrees * Math.PI) / 180;
    const latitude = Math.sin(radians(to.latitude - from.latitude) / 2);
    const longitude = Math.sin(radians(to.longitude - from.longitude) / 2);
    const part = latitude ** 2 + Math.cos(radians(from.latitude)) * Math.cos(radians(to.latitude)) * longitude ** 2;
    return EARTH_DIAMETER * Math.atan2(Math.sqrt(part), Math.sqrt(1 - part));
  }

  private async getPosition(): Promise<GeoPosition | null> {
    return (await this.checkPermission()) ? this.geolocation.getCurrentPosition() : null;
  }
}
