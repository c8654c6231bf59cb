import { TestBed } from '@angular/core/testing';
import { describe, expect, it } from 'vitest';
import { NO_AVATAR } from '@app/models/common/enumerations';
import { CustomImgComponent } from './custom-img.component';
import { CustomSegmentComponent } from './custom-segment.component';

it('custom-img falls back to the generic avatar once, and tries again with a new picture', async () => {
  const fixture = TestBed.createComponent(CustomImgComponent);
  const show = async (link: string) => {
    fixture.componentRef.setInput('link', link);
    await fixture.whenStable();
  };
  const picture = (): HTMLImageElement => fixture.nativeElement.querySelector('img');
  await show('/gone.png');
  for (let failures = 0; failures < 2; failures++) {
    picture().dispatchEvent(new Event('error'));
    await fixture.whenStable();
    expect(picture().getAttribute('src')).toBe(NO_AVATAR);
  }
  await show('/new.png');
  expect(picture().getAttribute('src')).toBe('/new.png');
  await show('');
  expect(picture().getAttribute('src')).toBe(NO_AVATAR);
});

describe('custom-segment', () => {
  it('knows a tab with the id 0', async () => {
    const fixture = TestBed.createComponent(CustomSegmentComponent);
    fixture.componentRef.setInput('segmentButtonItems', [
      { id: 0, text: 'first' },
      { id: 2, text: 'last', badgeCount: 0 },
    ]);
    fixture.componentRef.setInput('selectedTab', 2);
    await fixture.whenStable();
    const chosen = () => fixture.nativeElement.querySelector('.checked__button').textContent.trim();
    const change = async (value: unknown) => {
      fixture.nativeElement.querySelector('ion-segment').dispatchEvent(new CustomEvent('ionChange', { detail: { value } }));
      await fixture.whenStable();
    };
    expect(chosen()).toBe('last');
    await change('0');
    expect([chosen(), fixture.componentInstance.selectedTab()]).toEqual(['first', 0]);
    await change(undefined);
    expect(fixture.componentInstance.selectedTab()).toBe(0);
  });
});
