import { Component, inject, Injector, signal } from '@angular/core';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { DashedButtonComponent } from '@app/shared/components/sheets/dashed-button.component';
import { DescriptionContainerComponent } from '@app/shared/components/sheets/description-container.component';
import { KitExampleComponent } from './kit-example.component';

@Component({
  selector: 'kit-sheets',
  imports: [CustomColorButtonComponent, DashedButtonComponent, DescriptionContainerComponent, KitExampleComponent],
  template: `
    <kit-example name="dashed-button" [inline]="true">
      <dashed-button icon="far fa-share-nodes" text="Compartir" />
      <dashed-button icon="far fa-arrow-down-to-bracket" label="Descargar" />
    </kit-example>
    <kit-example name="default-bottom-sheet">
      <custom-color-button text="Open" (buttonClick)="openSheet()" />
      <p>Chosen: {{ chosen() }}</p>
    </kit-example>
    <kit-example name="description-container">
      <description-container [description]="description" />
      <description-container [description]="description" htmlColor="grey" />
      <description-container [description]="description" htmlColor="blue" />
    </kit-example>
  `,
})
export class KitSheetsComponent {
  private readonly injector = inject(Injector);
  protected readonly chosen = signal<number | undefined>(undefined);
  protected readonly description = `<p>Una clase <b>suave</b> para soltar la espalda.</p>
<ul><li>Trae una toalla</li><li>Ropa cómoda</li></ul>
<figure><img src="/assets/images/center-background.png" alt="La sala"></figure>`;

  protected async openSheet(): Promise<void> {
    const [{ MatBottomSheet }, { DefaultBottomSheetComponent }] = await Promise.all([
      import('@angular/material/bottom-sheet'),
      import('@app/shared/components/sheets/default-bottom-sheet.component'),
    ]);
    const items = ['Puerta principal', 'Parking', 'Vestuarios'].map((text, id) => ({ id, text }));
    const sheet = this.injector.get(MatBottomSheet).open(DefaultBottomSheetComponent, { data: { title: 'Abrir puerta', items } });
    sheet.afterDismissed().subscribe((id) => this.chosen.set(id));
  }
}
