export interface GeoPosition {
  latitude: number;
  longitude: number;
}

export abstract class Geolocation {
  /** Granted when either the precise or the coarse position is granted; denied when both are denied. */
  abstract getPermission(): Promise<PermissionState>;
  /** Asks the member for permission. */
  abstract requestPermission(): Promise<PermissionState>;
  abstract getCurrentPosition(): Promise<GeoPosition>;
}
