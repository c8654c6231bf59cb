import { environment } from '@app/environments/environment';

/** What the maps service knows of a place that was chosen. */
export interface Place {
  id: string;
  name: string;
  town: string;
  /** Empty for a place without one. */
  postalCode: string;
  country: string;
  latitude: number | null;
  longitude: number | null;
}

interface ServicePlace {
  place_id?: string;
  name?: string;
  vicinity?: string;
  address_components?: { long_name: string; types: string[] }[];
  geometry?: { location: { lat(): number; lng(): number } };
}

interface Autocomplete {
  addListener(event: 'place_changed', listener: () => void): void;
  getPlace(): ServicePlace;
}

interface PlacesLibrary {
  Autocomplete: new (input: HTMLInputElement, options: { types: string[]; fields: string[] }) => Autocomplete;
}

const SCRIPT = 'https://maps.googleapis.com/maps/api/js';
const FIELDS = ['address_components', 'geometry', 'name', 'place_id', 'vicinity'];

let library: Promise<PlacesLibrary> | null = null;

function loadLibrary(): Promise<PlacesLibrary> {
  return new Promise((resolve, reject) => {
    const script = document.createElement('script');
    script.src = `${SCRIPT}?key=${encodeURIComponent(environment.placesKey)}&libraries=places`;
    script.addEventListener('load', () =>
      resolve((window as unknown as { google: { maps: { places: PlacesLibrary } } }).google.maps.places),
    );
    script.addEventListener('error', reject);
    document.head.append(script);
  });
}

/** Offers addresses or towns while somebody types. Without a key, or without the service, the field stays as it is. */
export async function completeAddress(
  input: HTMLInputElement,
  kind: 'geocode' | '(cities)',
  onPlace: (place: Place) => void,
): Promise<void> {
  if (!environment.placesKey) return;
  try {
    const { Autocomplete } = await (library ??= loadLibrary());
    const autocomplete = new Autocomplete(input, { types: [kind], fields: FIELDS });
    autocomplete.addListener('place_changed', () => {
      const place = autocomplete.getPlace();
      // Enter without a choice gives only what was typed.
      if (place.place_id) onPlace(readPlace(place));
    });
  } catch {
    library = null;
  }
}

function readPlace({
  address_components: components = [],
  geometry,
  name = '',
  place_id: id = '',
  vicinity = '',
}: ServicePlace): Place {
  const find = (type: string) => components.find(({ types }) => types.includes(type))?.long_name ?? '';
  return {
    id,
    name,
    town: find('locality') || vicinity,
    postalCode: find('postal_code'),
    country: find('country'),
    latitude: geometry?.location.lat() ?? null,
    longitude: geometry?.location.lng() ?? null,
  };
}
