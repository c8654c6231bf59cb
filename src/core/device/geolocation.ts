export interface GeoPosition {
  latitude: number;
  longitude: number;
}

export abstract class Geolocation {
  /** Granted when the precise or the coarse position is; denied when both are. */
  abstract getPermission(): Promise<PermissionState>;
  /** Asks the member. */
  abstract requestPermission(): Promise<PermissionState>;
  abstract getCurrentPosition(): Promise<GeoPosition>;
}
