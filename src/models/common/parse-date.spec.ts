import { describe, expect, it } from 'vitest';
import { centerTimeOffset } from '../center/app-data.builder';
import { parseDate } from './parse-date';

describe('server dates', () => {
  it.each([
    ['1990-05-20', new Date(1990, 4, 20)],
    ['2027-01-01 18:30:00', new Date(2027, 0, 1, 18, 30)],
    ['2027-01-01T18:30', new Date(2027, 0, 1, 18, 30)],
  ])('%s is a local wall-clock time', (text, date) => {
    expect(parseDate(text)).toEqual(date);
  });

  it.each(['', 'soon', '0000-00-00 00:00:00', null, undefined])('%s is no date', (text) => {
    expect(parseDate(text).getTime()).toBeNaN();
  });
});

describe('centre time offset', () => {
  it.each([
    ['11:00:01', '2027-03-10 10:59:59', 0],
    ['10:58:00', '2027-03-10 11:00:00', 0],
    ['10:55:00', '2027-03-10 11:05:00', -15],
    ['10:00:00', '2027-03-10 15:31:00', -330],
    ['00:30:00', '2027-03-09 23:30:00', 60],
    ['23:30:00', '2027-03-11 00:31:00', -60],
    ['12:00:00', 'unreadable', 0],
  ])('device %s, centre %s: %i minutes', (device, center, minutes) => {
    expect(centerTimeOffset(parseDate(`2027-03-10 ${device}`), parseDate(center))).toBe(minutes * 60_000);
  });
});
