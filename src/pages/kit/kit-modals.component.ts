import { Component, inject, Injector, signal, type Type } from '@angular/core';
import { ModalController } from '@app/core/overlays/modal-controller';
import { DialogService } from '@app/core/feedback/dialog.service';
import { environment } from '@app/environments/environment';
import { DeleteAccountError } from '@app/models/accounts/delete-account-error';
import { LoginAccount } from '@app/models/accounts/login-account';
import { LanguageId } from '@app/models/center/language';
import { CustomField, CustomFieldSection } from '@app/models/forms/custom-field';
import { RecordsService } from '@app/services/records/records.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import type { PopoverRowElement } from '@app/shared/components/lists/popover-row-element';
import { ModalService } from '@app/shared/modals/modal.service';
import type { ActivityFilterInfo } from '@app/shared/popovers/activity-filter-info';
import type { CourseFilterInfo } from '@app/shared/popovers/course-filter-info';
import { PopoverService } from '@app/shared/popovers/popover.service';
import { KitExampleComponent } from './kit-example.component';

/** A drink for the demo member, who can buy it again and again. */
const PAYMENT = `${environment.baseUrl}payments/preparePayments.php?id_application=50441501&id_user=1201&pos_items[0][id]=845&pos_items[0][quantity]=1`;

const TERMS = `<h2>Condiciones</h2><p>Ven diez minutos antes y trae toalla.</p><div class="corvix-signature-box">Firma</div>
<p onclick="alert(1)">Si no puedes venir, anula tu plaza.</p>`;

const accounts = ['Marta Soler', 'Leo Ferrer Soler'].map((name, id) =>
  LoginAccount.of({
    idUser: id + 1,
    idApplication: 1,
    username: name.split(' ')[0].toLowerCase(),
    fullName: name,
    membershipNumber: id ? '' : '20314',
    isTesklinkUser: true,
    userCanBeRemoved: true,
  }),
);

const fields = ['Talla de zapatilla', 'Notas'].map((name, index) =>
  CustomField.of({
    idField: index,
    required: index === 0,
    name,
    isCustomField: true,
    section: CustomFieldSection.USER,
    placeholder: name,
  }),
);

const record = { idExercise: 1, result: 725, metricValue: 3, date: '2027-01-01', notes: '' };
const exercise = { name: 'Sentadilla trasera', units: [{ id: 1, abbreviation: 'Kg' }] };
const longName = 'Levantamiento a una mano desde el suelo con pesa rusa';

type Opening = () => Promise<unknown>;

/** Every modal, dialog and popover, with what it closed with. */
@Component({
  selector: 'kit-modals',
  imports: [CustomColorButtonComponent, KitExampleComponent],
  template: `
    <p class="result" aria-live="polite">Closed with: {{ result() }}</p>
    @for (group of groups; track group.name) {
      <kit-example [inline]="true" [name]="group.name">
        @for (example of group.examples; track example[0]) {
          <custom-color-button [text]="example[0]" (buttonClick)="open(example[1])" />
        }
      </kit-example>
    }
    <kit-example name="Popovers" [inline]="true">
      <custom-color-button text="Actions" (click)="openActions($event, actions)" />
      <custom-color-button text="Many actions" (click)="openActions($event, manyActions)" />
      <custom-color-button text="Boxes" (click)="openBoxes($event, ['Fuerza', 'Halterofilia', 'Resistencia'])" />
      <custom-color-button text="Many boxes" (click)="openBoxes($event, manyNames)" />
      <custom-color-button text="Course filter" (click)="popovers.openCourseFilterDialog($event, courseFilterInfo)" />
      <custom-color-button
        text="Activity filter"
        (click)="popovers.openActivityFilterDialog($event, activityFilterInfo, languageIds)"
      />
    </kit-example>
  `,
  styles: `
    .result {
      padding: 0 var(--space-4);
    }
  `,
})
export class KitModalsComponent {
  private readonly dialogs = inject(DialogService);
  private readonly injector = inject(Injector);
  private readonly modals = inject(ModalService);
  private readonly records = inject(RecordsService);

  protected readonly popovers = inject(PopoverService);
  protected readonly result = signal('');
  protected readonly courseFilterInfo: CourseFilterInfo = { openRegistration: false, showOnlyMyAge: true };
  protected readonly activityFilterInfo: ActivityFilterInfo = { showOnlyMyAge: false, selectedLanguages: [] };
  protected readonly languageIds = [LanguageId.SPANISH, LanguageId.ENGLISH];
  protected readonly actions: PopoverRowElement[] = [
    { type: 0, iconClass: 'far fa-share-nodes', text: 'Compartir' },
    { type: 1, iconClass: 'far fa-trash-alt', text: 'Anular reserva' },
  ];
  protected readonly manyNames = Array.from({ length: 40 }, (_, index) => `Entrenamiento funcional de resistencia ${index + 1}`);
  protected readonly manyActions = this.manyNames.map((text, type) => ({ type, iconClass: 'far fa-stopwatch', text }));
  private readonly boxes = [1];

  protected readonly groups: { name: string; examples: [string, Opening][] }[] = [
    {
      name: 'Web view',
      examples: [
        ['Payment', () => this.openWebView('payment', PAYMENT, 600)],
        ['Payment, 10 s left', () => this.openWebView('payment', PAYMENT, 10)],
        ['Receipt', () => this.openWebView('receipt', PAYMENT)],
        ['HTML', async () => this.present(await this.modals.createBasicWebViewModal('document', null, TERMS))],
      ],
    },
    {
      name: 'Modal service',
      examples: [
        ['Terms', () => this.modals.createTermsModal(TERMS, 'Aceptar')],
        ['Booking form', () => this.modals.openBookingFormModal(fields)],
        ['Tour', () => this.modals.openRecordsImprovementsTour()],
        ['SEPA', () => this.modals.openSepaInfoModal()],
        ['Pending payments', () => this.modals.openPendingPaymentsModals()],
        ['QR', () => this.modals.createQRModal('talvo-20314', 'Marta Soler')],
        ['Documents', () => this.modals.openAcceptSignDocument([1, 2])],
        ['Membership document', () => this.modals.openAcceptSignDocument([2], true)],
        ['Web document', () => this.modals.openAcceptSignDocument([1], false, true)],
        ['Linked accounts', () => this.modals.createSelectSocialUserModal(1, accounts)],
        ['Deleted account', () => this.modals.createDeleteAccountModal(true)],
        ['Account not deleted', () => this.modals.createDeleteAccountModal(false, DeleteAccountError.UNKNOWN_ERROR)],
      ],
    },
    {
      name: 'Notices',
      examples: [
        ['Photo refused', () => this.show(import('@app/shared/modals/notices/dasgate-error.modal'))],
        ['Photo accepted', () => this.show(import('@app/shared/modals/notices/dasgate-success.modal'))],
        ['Membership', () => this.show(import('@app/shared/modals/notices/cannot-cancel-membership.modal'))],
        ['Penalties', () => this.show(import('@app/shared/modals/notices/penalties.modal'))],
        ['New record', () => this.records.openExercisePRModal({ ...record, idResultUnit: 1, idMetricUnit: 11 }, exercise)],
        [
          'New record, a time',
          () =>
            this.records.openExercisePRModal({ ...record, idResultUnit: 12, idMetricUnit: -1 }, { ...exercise, name: longName }),
        ],
        ['Privacy', () => this.show(import('@app/shared/modals/notices/privacy-warning.modal'))],
      ],
    },
    {
      name: 'Dialogs',
      examples: [
        ['Course code', () => this.ask(import('@app/shared/dialogs/course-registration-code.dialog'))],
        ['Discount', () => this.ask(import('@app/shared/dialogs/discount.dialog'))],
        ['Guest prices', () => this.ask(import('@app/shared/dialogs/guest-prices.dialog'), [5, 7.5, 10])],
        [
          'Pack members',
          () =>
            this.ask(import('@app/shared/dialogs/pack-assistants.dialog'), {
              type: 'assistants',
              assistants: 4,
              min: 2,
              max: 8,
            }),
        ],
        ['Hidden players', () => this.ask(import('@app/shared/dialogs/players-warning.dialog'))],
        [
          'Slide',
          () =>
            this.ask(import('@app/shared/dialogs/slide.dialog'), {
              header: 'Esto no se puede deshacer',
              message: '¿Quieres eliminar tu cuenta del todo?',
              buttonText: 'Eliminar la cuenta',
            }),
        ],
      ],
    },
  ];

  protected async open(opening: Opening): Promise<void> {
    this.result.set(JSON.stringify(await opening()) ?? 'nothing');
  }

  protected openActions(event: Event, elements: PopoverRowElement[]): Promise<void> {
    return this.open(async () => this.present(await this.popovers.createStandardActionList(elements, event)));
  }

  protected openBoxes(event: Event, names: string[]): Promise<void> {
    const items = names.map((actionName, id) => ({ id, actionName }));
    return this.open(async () => this.present(await this.popovers.createCheckBoxActionList(event, items, this.boxes)));
  }

  private async openWebView(titleKey: string, url: string, seconds?: number): Promise<unknown> {
    const countdown = seconds ? { countdown: seconds, maxSeconds: 900 } : null;
    return this.present(await this.modals.createBasicWebViewModal(titleKey, url, '', false, countdown, 'paymentSuccess'));
  }

  private async show(loading: Promise<Record<string, Type<unknown>>>): Promise<unknown> {
    const [component] = Object.values(await loading);
    return this.present(await this.injector.get(ModalController).create({ component, titleKey: 'oops' }));
  }

  private ask(loading: Promise<Record<string, Type<unknown>>>, data?: unknown): Promise<unknown> {
    return this.dialogs.open(async () => Object.values(await loading)[0], { data });
  }

  private async present(overlay: HTMLIonModalElement | HTMLIonPopoverElement): Promise<unknown> {
    await overlay.present();
    return (await overlay.onDidDismiss()).data;
  }
}
