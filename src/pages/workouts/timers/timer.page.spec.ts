import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { DialogService } from '@app/core/feedback/dialog.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ModalController } from '@app/core/overlays/modal-controller';
import { provideCore, until } from '@app/testing/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { TimerPage } from './timer.page';
import { WodTimerType } from './wod-timer-type';

describe('TimerPage', () => {
  const choose = vi.fn();
  const create = vi.fn();
  const present = vi.fn();

  beforeEach(() => {
    for (const operation of [choose, create, present]) operation.mockReset();
    create.mockResolvedValue({ present });
  });

  function open(timerType: WodTimerType) {
    TestBed.configureTestingModule({
      providers: provideCore(
        {},
        { provide: ActivatedRoute, useValue: { snapshot: { data: { timerType } } } },
        { provide: DialogService, useValue: { open: choose } },
        { provide: ModalController, useValue: { create } },
      ),
    });
    const goToWodTimer = vi.spyOn(TestBed.inject(RoutingService), 'goToWodTimer').mockReturnValue();
    const goToBackPage = vi.spyOn(TestBed.inject(RoutingService), 'goToBackPage').mockResolvedValue();
    const fixture = TestBed.createComponent(TimerPage);
    fixture.detectChanges();
    const page: HTMLElement = fixture.nativeElement;
    const boxes = () => [...page.querySelectorAll('wod-timer-selector button')].map((box) => box.textContent!.trim());
    const set = async (box: number, chosen: number | undefined) => {
      choose.mockResolvedValueOnce(chosen);
      page.querySelectorAll<HTMLElement>('wod-timer-selector button')[box].click();
      await fixture.whenStable();
    };
    return { fixture, page: fixture.componentInstance, boxes, set, goToWodTimer, goToBackPage };
  }

  it('begins with one round of another length, and goes back from the run to the usual setting', async () => {
    const { boxes, fixture, goToBackPage, page, set } = open(WodTimerType.EMOM);
    expect(boxes()).toEqual(['01:00', '10:00']);
    await set(0, 45);
    expect(boxes()).toEqual(['00:45', '00:45']);
    await set(1, 4);
    await set(1, undefined);
    expect(boxes()).toEqual(['00:45', '03:00']);

    page['timerStarted'].set(true);
    fixture.detectChanges();
    expect(boxes()).toEqual([]);
    page['goBack']();
    fixture.detectChanges();
    expect(boxes()).toEqual(['01:00', '10:00']);
    expect(goToBackPage).not.toHaveBeenCalled();
    page['goBack']();
    expect(goToBackPage).toHaveBeenCalledOnce();
  });

  it.each([
    ['in front', 1],
    ['beneath another page', 0],
  ])('shows one result of a workout that ends %s', async (where, visits) => {
    const { fixture, goToWodTimer, page } = open(WodTimerType.TABATA);
    if (where !== 'in front') fixture.nativeElement.dispatchEvent(new Event('ionViewWillLeave'));
    page['timerStarted'].set(true);
    void page['finish'](230);
    void page['finish'](230);
    await until(() => expect(page['timerStarted']()).toBe(false));
    expect(create).toHaveBeenCalledOnce();
    expect(create.mock.calls[0][0].componentProps).toMatchObject({ timeInSeconds: 240, rounds: '8x20/10s' });
    expect(present).toHaveBeenCalledOnce();
    expect(goToWodTimer).toHaveBeenCalledTimes(visits);
  });
});
