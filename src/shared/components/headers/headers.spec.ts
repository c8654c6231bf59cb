import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { RoutingService } from '@app/core/navigation/routing.service';
import { CustomHeaderComponent } from './custom-header.component';
import { FIRST_HEADER_BUTTON_ID } from './header-button';
import { ImgHeaderButtonsComponent } from './img-header-buttons.component';

const routingService = { goToBackPage: vi.fn(), routeIsAnEntryPoint: () => false };

beforeEach(() => {
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: RoutingService, useValue: routingService }],
  });
});

it('custom-header tells which of its visible buttons was tapped', async () => {
  const fixture = TestBed.createComponent(CustomHeaderComponent);
  const taps: number[] = [];
  fixture.componentInstance.buttonClick.subscribe(({ id }) => taps.push(id));
  fixture.componentRef.setInput('headerButtons', [
    { id: FIRST_HEADER_BUTTON_ID, iconClass: 'fal fa-check', showButton: true },
    { id: 1, iconClass: 'fal fa-filter', showButton: false },
  ]);
  await fixture.whenStable();
  const buttons: NodeListOf<HTMLElement> = fixture.nativeElement.querySelectorAll('[slot=end] button');
  buttons.forEach((button) => button.click());
  expect(taps).toEqual([FIRST_HEADER_BUTTON_ID]);
});

describe('img-header-buttons', () => {
  const tabs = [0, 1].map((id) => ({ id, class: 'fal fa-users' }));

  it('announces the new tab, then a copy of the one before; the selected one stays silent', async () => {
    const fixture = TestBed.createComponent(ImgHeaderButtonsComponent);
    fixture.componentRef.setInput('iconButtons', tabs);
    fixture.componentRef.setInput('selectedButton', tabs[1]);
    await fixture.whenStable();
    const said: unknown[] = [];
    fixture.componentInstance.selectedButton.subscribe((tab) => said.push(tab));
    fixture.componentInstance.previousSelectedButton.subscribe((tab) => said.push(tab));
    const buttons: NodeListOf<HTMLElement> = fixture.nativeElement.querySelectorAll('.tab');
    buttons[1].click();
    expect(said).toEqual([]);
    buttons[0].click();
    expect(said).toEqual([tabs[0], tabs[1]]);
    expect(said[0]).toBe(tabs[0]);
    expect(said[1]).not.toBe(tabs[1]);
  });

  it('shows the default picture faded when there is none, or its background alone', async () => {
    const fixture = TestBed.createComponent(ImgHeaderButtonsComponent);
    const picture = (): HTMLImageElement | null => fixture.nativeElement.querySelector('img');
    fixture.componentRef.setInput('img', '/gone.png');
    await fixture.whenStable();
    expect(picture()?.className).toBe('');
    picture()?.dispatchEvent(new Event('error'));
    await fixture.whenStable();
    expect([picture()?.getAttribute('src'), picture()?.className]).toEqual([
      '/assets/images/booking-default-header.png',
      'opacity__img',
    ]);
    fixture.componentRef.setInput('defaultBackground', 'teal');
    await fixture.whenStable();
    expect(picture()).toBeNull();
    expect(fixture.nativeElement.querySelector('.picture').style.background).toBe('teal');
  });
});
