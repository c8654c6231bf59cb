import { TestBed } from '@angular/core/testing';
import { ModalController } from '@app/core/overlays/modal-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { until } from '@app/testing/core';
import { expect, it, vi } from 'vitest';
import { ZoomImgModal } from '../../modals/zoom-img.modal';
import { DescriptionContainerComponent } from './description-container.component';

it('keeps the pictures of a text, without their scripts, and lets each grow when tapped', async () => {
  const present = vi.fn();
  const create = vi.fn().mockResolvedValue({ present });
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: ModalController, useValue: { create } }],
  });
  const fixture = TestBed.createComponent(DescriptionContainerComponent);
  const pictures = ['one', 'two'].map((name) => `<img src="https://center.test/${name}.png" onerror="alert(1)">`);
  fixture.componentRef.setInput('description', `<p>Bring a towel</p>${pictures.join('')}`);
  await fixture.whenStable();

  const [text, second] = ['p', 'img:last-of-type'].map((selector) => fixture.nativeElement.querySelector(selector));
  expect(second.hasAttribute('onerror')).toBe(false);
  text.click();
  second.click();
  await until(() => expect(present).toHaveBeenCalledTimes(1));
  expect(create.mock.calls[0][0]).toMatchObject({
    component: ZoomImgModal,
    componentProps: { imageUrl: 'https://center.test/two.png' },
  });
});
