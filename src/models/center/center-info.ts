import { DataRecord } from '../common/data-record';
import { normalizeUrl } from '../common/normalize-url';
import type { CenterAddress } from './app-data';

const MAPS_SEARCH_URL = 'https://maps.google.com/maps';
const INSTAGRAM_HOST = 'instagram.com/';
const FACEBOOK_HOST = 'facebook.com/';

/** The public card of a centre on the cross-centre platform. */
export class CenterInfo extends DataRecord {
  readonly name: string = '';
  readonly address: CenterAddress | null = null;
  readonly email: string = '';
  readonly instagram: string = '';
  readonly facebook: string = '';
  readonly website: string = '';
  readonly photos: string[] = [];

  getGoogleMapsText(): string {
    if (!this.address) return '';
    const { street, town, postalCode, country } = this.address;
    const townAndCode = `${town || ''}${postalCode ? ` ${postalCode}` : ''}`;
    return `${street ? `${street}, ` : ''}${townAndCode}, ${country || ''}`;
  }

  /** The bare address, without what every address begins and ends with. */
  getWebsiteText(): string {
    return this.website
      .replace(/^https?:\/\//, '')
      .replace(/^www\./, '')
      .replace(/\/$/, '');
  }

  getInstagramText(): string {
    const name = this.instagram.includes(INSTAGRAM_HOST) ? this.instagram.split(INSTAGRAM_HOST)[1]! : this.instagram;
    return `@${name.replace(/^@|\/$/g, '')}`;
  }

  openGoogleMapsLink(): void {
    openOutside(`${MAPS_SEARCH_URL}?q=${encodeURIComponent(this.getGoogleMapsText())}`);
  }

  openInstagramLink(): void {
    openOutside(profileAddress(this.instagram, INSTAGRAM_HOST));
  }

  openFacebookLink(): void {
    openOutside(profileAddress(this.facebook, FACEBOOK_HOST));
  }

  openWebsiteLink(): void {
    openOutside(normalizeUrl(this.website));
  }
}

/** A user name becomes its page on the site; a link to the site stays as it is. */
function profileAddress(nameOrLink: string, host: string): string {
  return nameOrLink.includes(host) ? normalizeUrl(nameOrLink) : `https://www.${host}${nameOrLink}`;
}

function openOutside(address: string): void {
  window.open(address, '_system', 'noopener');
}
