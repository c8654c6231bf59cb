/*
 * Renders PrModal with its nested card and video, and checks that the card takes the video's place
 * however the video ends, and that a device can share it. Playback and drawing are mocked, and the
 * tests send the media events themselves.
 */
import { TestBed } from '@angular/core/testing';
import { provideCore, toaster, until } from '@app/testing/core';
import { ScriptedDevice } from '@app/testing/device';
import { beforeEach, describe, expect, it, type Mock, vi } from 'vitest';
import { AnimationAndShareComponent } from './animation-and-share.component';
import { PrModal } from './pr.modal';

describe('PrModal', () => {
  beforeEach(() => {
    vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue();
  });

  // Fields of result replace the defaults. The video element is looked up once, while it is still
  // there; card is a function because its element appears only later.
  function open(platform: 'web' | 'android' = 'web', result: object = {}) {
    TestBed.configureTestingModule({ providers: provideCore({ platform }) });
    const fixture = TestBed.createComponent(PrModal);
    fixture.componentRef.setInput('resultParams', { result: 95, idResultUnit: 1, metricValue: 3, idMetricUnit: 11, ...result });
    fixture.componentRef.setInput('exercise', { name: 'Back squat', units: [{ id: 1, abbreviation: 'Kg' }] });
    fixture.detectChanges();
    const page: HTMLElement = fixture.nativeElement;
    return { page, card: () => page.querySelector('.content'), video: page.querySelector('video')! };
  }

  // 125 seconds are 2 * 60 + 5, so 02:05. A time has no unit beside it, and the metric id -1
  // leaves out the metric line, so one text remains.
  it.each([
    ['a weight for repetitions', {}, ['95', 'Kg', '3 result_unit.11']],
    ['a time', { result: 125, idResultUnit: 12, idMetricUnit: -1 }, ['02:05']],
  ])('celebrates %s after the video', async (_, result, texts) => {
    const { card, video } = open('web', result);
    expect(card()).toBeNull();
    video.dispatchEvent(new Event('ended'));
    await until(() => expect(card()).not.toBeNull());
    expect([...card()!.querySelectorAll('strong, span, .metric')].map((one) => one.textContent!.trim())).toEqual(texts);
  });

  it.each<[string, (video: HTMLVideoElement) => void]>([
    ['is missing', (video) => video.querySelector('source')!.dispatchEvent(new Event('error'))],
    [
      'is refused',
      (video) => {
        vi.mocked(video.play).mockRejectedValue(new Error('refused'));
        video.dispatchEvent(new Event('canplay'));
      },
    ],
    ['does not begin', () => vi.advanceTimersByTime(2000)],
    [
      'stops on the way',
      (video) => {
        // After 1500 ms the first wait has 500 ms left; the timeupdate replaces it with a full
        // one, which the next 2000 ms use up.
        vi.advanceTimersByTime(1500);
        video.dispatchEvent(new Event('timeupdate'));
        vi.advanceTimersByTime(2000);
      },
    ],
  ])('shows the card when the video %s', async (_, fail) => {
    // Has to come before open(), as the video component starts its timer when it is constructed.
    vi.useFakeTimers();
    const { card, video } = open();
    fail(video);
    // The async form also lets promises settle, which the refused play() needs. 100 ms are far
    // less than the patience of 2000 ms, so for a missing or refused video it is the failure
    // itself that shows the card.
    await vi.advanceTimersByTimeAsync(100);
    expect(card()).not.toBeNull();
  });

  it('shares the whole card as a picture, at once too, and can try again', async () => {
    // The tests' browser draws nothing.
    const drawCard = vi.spyOn(AnimationAndShareComponent.prototype, 'drawCard' as never) as Mock<() => Promise<string>>;
    // The first drawing fails and the later ones succeed, so one test covers both the error
    // message and the second try.
    drawCard.mockRejectedValueOnce(new Error('no room')).mockResolvedValue('cGljdHVyZQ==');
    const { card, page } = open('android');
    const button = page.querySelector<HTMLElement>('animation-and-share ion-button')!;
    button.click();
    await until(() => expect(toaster.showErrorMessage).toHaveBeenCalledOnce());
    // No ended event was sent: the click alone put the content in place, and without its fade.
    expect(card()!.classList).not.toContain('fades');

    // The button is disabled while the first share runs, so the second click has to wait for it.
    await until(() => expect(button).toHaveProperty('disabled', false));
    button.click();
    const device = TestBed.inject(ScriptedDevice);
    await until(() => expect(device.sharedUrls).toEqual(['file:///cache/PR.png']));
    expect(device.cachedFiles.get('PR.png')).toBe('cGljdHVyZQ==');
  });
});
