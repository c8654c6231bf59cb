import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { provideCore } from '@app/testing/core';
import { WebHeaderComponent } from './web-header.component';

it('shows the name of a centre whose logo fails', async () => {
  TestBed.configureTestingModule({ providers: provideCore() });
  const fixture = TestBed.createComponent(WebHeaderComponent);
  const page = fixture.nativeElement as HTMLElement;
  await fixture.whenStable();
  expect(page.textContent!.trim()).toBe('');

  fixture.componentRef.setInput('appInfo', { name: 'Centro Talvo', logo: 'logo.png' });
  await fixture.whenStable();
  expect(page.textContent!.trim()).toBe('');
  page.querySelector('img')!.dispatchEvent(new Event('error'));
  await fixture.whenStable();
  expect(page.textContent!.trim()).toBe('Centro Talvo');
});
