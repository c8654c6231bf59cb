import type { Resource } from '../resources/resource';

/** A resource that a session or a course takes up. */
export type BlockedResource = Pick<Resource, 'id' | 'name' | 'idVenue'>;
