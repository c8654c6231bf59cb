import { afterEach, describe, expect, it, vi } from 'vitest';
import { CenterInfo } from './center-info';

const none = { street: '', town: '', postalCode: '', country: '' };

describe('the card of a centre', () => {
  afterEach(() => void vi.restoreAllMocks());

  it.each([
    [null, ''],
    [{ ...none, town: 'Alicante', postalCode: '03001' }, 'Alicante 03001, '],
    [{ street: 'Mar 1', town: 'Alicante', postalCode: '03001', country: 'España' }, 'Mar 1, Alicante 03001, España'],
  ])('%j is looked for on the map as "%s"', (address, text) => {
    expect(CenterInfo.of({ address }).getGoogleMapsText()).toBe(text);
  });

  it.each([
    ['https://www.instagram.com/talvo.mar/', '@talvo.mar', 'https://www.talvo.example/padel/', 'talvo.example/padel'],
    ['talvo.mar', '@talvo.mar', 'talvo.example', 'talvo.example'],
  ])('shows the profile "%s" as "%s" and the website "%s" as "%s"', (instagram, name, website, address) => {
    const info = CenterInfo.of({ instagram, website });
    expect([info.getInstagramText(), info.getWebsiteText()]).toEqual([name, address]);
  });

  it.each([
    ['talvo', 'https://www.instagram.com/talvo'],
    ['https://instagram.com/talvo?hl=es', 'https://instagram.com/talvo?hl=es'],
    ['instagram.com/talvo', 'https://instagram.com/talvo'],
  ])('opens the profile "%s" at %s', (instagram, address) => {
    const open = vi.spyOn(window, 'open').mockReturnValue(null);
    CenterInfo.of({ instagram }).openInstagramLink();
    expect(open.mock.calls[0][0]).toBe(address);
  });
});
