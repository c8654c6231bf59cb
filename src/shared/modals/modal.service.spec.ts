import { SecurityContext } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DomSanitizer } from '@angular/platform-browser';
import type { ModalOptions } from '@ionic/angular';
import { ModalController } from '@app/core/overlays/modal-controller';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { DeviceApp } from '@app/core/device/device-app';
import { FeatureFlag } from '@app/core/updates/feature-flag';
import { provideCore, settle, signIn, until } from '@app/testing/core';
import { ScriptedDevice } from '@app/testing/device';
import { ModalService } from './modal.service';

const SITE_PAGE = 'https://site.test/ticket';

describe('ModalService', () => {
  let opened: ModalOptions[];
  let results: unknown[];
  let service: ModalService;

  const start = (device = {}) => {
    opened = [];
    results = [];
    const create = async (options: ModalOptions) => {
      opened.push(options);
      return { present: async () => undefined, onDidDismiss: async () => ({ data: results.shift() }) };
    };
    TestBed.configureTestingModule({ providers: provideCore(device, { provide: ModalController, useValue: { create } }) });
    service = TestBed.inject(ModalService);
  };
  const openedNames = () => opened.map(({ component }) => (component as unknown as { name: string }).name.replace(/^_/, ''));

  beforeEach(() => start());

  it.each<[string, () => Promise<unknown>, [unknown, unknown][]]>([
    // question, what the modal closes with and what the caller hears
    [
      'terms',
      () => service.createTermsModal('', ''),
      [
        ['accept', true],
        ['decline', false],
        [undefined, false],
      ],
    ],
    [
      'booking form',
      () => service.openBookingFormModal([]),
      [
        [{ 'form_data[size]': 'M' }, { 'form_data[size]': 'M' }],
        [false, {}],
        [undefined, {}],
      ],
    ],
    [
      'linked accounts',
      () => service.createSelectSocialUserModal(1, []),
      [
        [12, 12],
        [false, null],
        [undefined, null],
      ],
    ],
  ])('takes no other end for an answer: %s', async (_, ask, answers) => {
    for (const [closedWith, answer] of answers) {
      results = [closedWith];
      expect(await ask()).toEqual(answer);
    }
  });

  it('shows the tour of the records only when it is asked for, one modal after the other', async () => {
    await service.showProductTours([]);
    await service.showProductTours([FeatureFlag.PENALTIES]);
    expect(opened).toEqual([]);
    await service.showProductTours([FeatureFlag.RECORDS_IMPROVEMENTS]);
    expect(openedNames()).toEqual(['ProductTourInitialModal', 'UpdateInfoModal']);
  });

  it('settles pending payments on the page of the signed-in member', async () => {
    signIn({ idUser: 3, idApplication: 7 });
    await service.openPendingPaymentsModals();
    expect(openedNames()).toEqual(['PendingPaymentsModal', 'BasicWebViewModal']);
    const address = TestBed.inject(DomSanitizer).sanitize(SecurityContext.RESOURCE_URL, opened[1].componentProps!['webViewUrl']);
    expect(address).toMatch(/solvePendingPayments\.php\?.+&id_application=7&id_user=3$/);
  });

  it('never runs an address as a script', async () => {
    await service.createBasicWebViewModal('ticket', 'javascript:alert(document.domain)');
    const address = TestBed.inject(DomSanitizer).sanitize(SecurityContext.RESOURCE_URL, opened[0].componentProps!['webViewUrl']);
    expect(address).toMatch(/^unsafe:/);
  });

  it('remembers the brightness of a phone, and leaves a browser alone', async () => {
    await service.createBasicWebViewModal('ticket', SITE_PAGE, '', true);
    expect(opened[0].componentProps).not.toHaveProperty('brightness');
    TestBed.resetTestingModule();
    start({ platform: 'ios', brightness: 0.4 });
    await service.createBasicWebViewModal('ticket', SITE_PAGE, '', true);
    expect(opened[0].componentProps!['brightness']).toEqual({ changeBrightness: true, currentBrightness: 0.4 });
  });

  it('keeps the page behind a modal that must be answered where it is', async () => {
    const goBack = vi.fn();
    TestBed.inject(DeviceApp).onBackButton(10, goBack);
    let close = (): void => undefined;
    const closed = new Promise<{ data?: unknown }>((resolve) => (close = () => resolve({})));
    vi.spyOn(TestBed.inject(ModalController), 'create').mockResolvedValue({
      present: async () => undefined,
      onDidDismiss: () => closed,
    } as HTMLIonModalElement);
    const answer = service.openAcceptSignDocument([1]);
    await until(() => expect(TestBed.inject(ModalController).create).toHaveBeenCalled());
    await settle();
    TestBed.inject(ScriptedDevice).pressBack();
    expect(goBack).not.toHaveBeenCalled();
    close();
    await answer;
  });
});
