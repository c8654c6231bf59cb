import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { describe, expect, it, vi } from 'vitest';
import { RoutingService } from '@app/core/navigation/routing.service';
import { CustomBackButtonComponent } from './custom-back-button.component';
import { CustomColorButtonComponent } from './custom-color-button.component';
import { CustomColorIconButtonComponent } from './custom-color-icon-button.component';

describe('custom-color-button', () => {
  it('takes its look from its inputs and no class from a value that has none', async () => {
    const fixture = TestBed.createComponent(CustomColorButtonComponent);
    fixture.componentRef.setInput('textUppercase', true);
    fixture.componentRef.setInput('pointerEventsDisabled', true);
    await fixture.whenStable();
    const button: HTMLElement = fixture.nativeElement.querySelector('ion-button');
    expect([...button.classList]).toEqual(
      expect.arrayContaining(['blue__background', 'fit-content__width', 'normal__height', 'text-uppercase', 'no-pointer-events']),
    );
    fixture.componentRef.setInput('background', 3);
    await fixture.whenStable();
    expect(button.className).not.toContain('__background');
  });

  it('is silent while it is disabled', async () => {
    const fixture = TestBed.createComponent(CustomColorButtonComponent);
    const taps = vi.fn();
    fixture.componentInstance.buttonClick.subscribe(taps);
    for (const disabled of [true, false]) {
      fixture.componentRef.setInput('disabled', disabled);
      await fixture.whenStable();
      fixture.nativeElement.querySelector('ion-button').click();
      expect(taps).toHaveBeenCalledTimes(disabled ? 0 : 1);
    }
  });
});

describe('custom-color-icon-button', () => {
  it('does not take a tap on its small buttons for one on the row', async () => {
    const fixture = TestBed.createComponent(CustomColorIconButtonComponent);
    const [rowTaps, columnTaps, endTaps] = [vi.fn(), vi.fn(), vi.fn()];
    fixture.nativeElement.addEventListener('click', rowTaps);
    fixture.componentInstance.columnButtonClick.subscribe(columnTaps);
    fixture.componentInstance.endButtonClick.subscribe(endTaps);
    fixture.componentRef.setInput('columnButtonText', 'Notify me');
    fixture.componentRef.setInput('endButtonText', 'More');
    await fixture.whenStable();
    const tap = (selector: string) => fixture.nativeElement.querySelector(selector).click();
    tap('.column__button');
    tap('.end__button');
    expect([rowTaps, columnTaps, endTaps].map((taps) => taps.mock.calls.length)).toEqual([0, 1, 1]);
    tap('.main');
    expect(rowTaps).toHaveBeenCalledTimes(1);
  });
});

describe('custom-back-button', () => {
  it('goes back by itself, or leaves that to its page', async () => {
    const goToBackPage = vi.fn();
    TestBed.configureTestingModule({
      providers: [provideTranslateService(), { provide: RoutingService, useValue: { goToBackPage } }],
    });
    const fixture = TestBed.createComponent(CustomBackButtonComponent);
    const taps = vi.fn();
    fixture.componentInstance.buttonClick.subscribe(taps);
    await fixture.whenStable();
    const button: HTMLElement = fixture.nativeElement.querySelector('ion-back-button');
    const kitNavigation = vi.fn();
    button.addEventListener('click', kitNavigation);

    button.click();
    expect([goToBackPage.mock.calls.length, taps.mock.calls.length]).toEqual([1, 0]);
    fixture.componentRef.setInput('customFunctionality', true);
    button.click();
    expect([goToBackPage.mock.calls.length, taps.mock.calls.length]).toEqual([1, 1]);
    expect(kitNavigation).not.toHaveBeenCalled();
  });
});
