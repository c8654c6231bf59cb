import { afterRenderEffect, Component, input, model, signal, untracked, viewChild } from '@angular/core';
import type { ActivitySessionOption, EquipmentOption } from '@app/models/sessions/activity-session-option';
import { EquipmentOptionsComponent } from './equipment-options.component';

/** The bike, mat or place that comes with the booking. The list of the others is loaded when first opened. */
@Component({
  selector: 'equipment-select',
  imports: [EquipmentOptionsComponent],
  template: `
    <button type="button" aria-haspopup="listbox" (click)="open($event)">
      <span class="name">{{ session().resourceName }}</span>
      <span class="chosen">{{ equipment()?.text }}</span>
      <i class="far fa-chevron-down" aria-hidden="true"></i>
    </button>
    @defer (when isLoaded()) {
      <equipment-options #options [session]="session()" [(equipment)]="equipment" />
    }
  `,
  styles: `
    :host {
      position: relative;
      flex: 1;
      min-width: 0;
    }

    button {
      display: flex;
      align-items: center;
      gap: var(--space-3);
      width: 100%;
      min-height: 48px;
      padding: 0;
      border: 0;
      background: none;
      color: var(--color-text-muted);
      font: inherit;
      line-height: var(--line-tight);
      text-align: start;
      cursor: pointer;
    }

    .name {
      flex: 1;
      min-width: 0;
      color: var(--color-primary);
      font-weight: var(--weight-medium);
      overflow-wrap: anywhere;
    }

    .chosen {
      max-width: 60%;
    }
  `,
})
export class EquipmentSelectComponent {
  readonly session = input.required<ActivitySessionOption>();
  readonly equipment = model.required<EquipmentOption | null>();

  private readonly options = viewChild<EquipmentOptionsComponent>('options');
  protected readonly isLoaded = signal(false);
  private firstTap: UIEvent | undefined;

  constructor() {
    afterRenderEffect(() => {
      const options = this.options();
      untracked(() => options?.open(this.firstTap!));
    });
  }

  protected async open(event: UIEvent): Promise<void> {
    const options = this.options();
    if (options) {
      options.open(event);
      return;
    }
    this.firstTap = event;
    // A failed `@defer` says so once, a failed import at each tap.
    await import('./equipment-options.component');
    this.isLoaded.set(true);
  }
}
