import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { CENTER_BACKGROUND_URL } from '@app/models/common/enumerations';
import { ImageTextCardComponent } from './image-text-card.component';

it('shows the picture, then the default one, then none, and never loads in a loop', async () => {
  const fixture = TestBed.createComponent(ImageTextCardComponent);
  const picture = (): HTMLImageElement | null => fixture.nativeElement.querySelector('img');
  const fail = async () => {
    picture()?.dispatchEvent(new Event('error'));
    await fixture.whenStable();
  };
  fixture.componentRef.setInput('image', '/gone.png');
  await fixture.whenStable();
  expect(picture()?.getAttribute('src')).toBe('/gone.png');
  await fail();
  expect(picture()?.getAttribute('src')).toBe(CENTER_BACKGROUND_URL);
  await fail();
  expect(picture()).toBeNull();
  fixture.componentRef.setInput('image', '/new.png');
  await fixture.whenStable();
  expect(picture()?.getAttribute('src')).toBe('/new.png');
});
