import { Component, inject, Injector, signal } from '@angular/core';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { DashedButtonComponent } from '@app/shared/components/sheets/dashed-button.component';
import { DescriptionContainerComponent } from '@app/shared/components/sheets/description-container.component';
import { KitExampleComponent } from './kit-example.component';

const LONG_NAME = 'Puerta de los vestuarios del edificio de la piscina cubierta';

@Component({
  selector: 'kit-sheets',
  imports: [CustomColorButtonComponent, DashedButtonComponent, DescriptionContainerComponent, KitExampleComponent],
  template: `
    <kit-example name="dashed-button" [inline]="true">
      <dashed-button icon="far fa-share-nodes" text="Compartir" />
      <dashed-button icon="far fa-arrow-down-to-bracket" label="Descargar" />
      <dashed-button icon="far fa-share-nodes" [text]="LONG_NAME" />
    </kit-example>
    <kit-example name="default-bottom-sheet">
      <custom-color-button text="Open" (buttonClick)="openSheet('Abrir puerta', ['Puerta principal', 'Parking', 'Vestuarios'])" />
      <custom-color-button text="Long names, many rows" (buttonClick)="openSheet(LONG_NAME, manyNames)" />
      <custom-color-button text="No rows" (buttonClick)="openSheet('Abrir puerta', [])" />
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
  protected readonly LONG_NAME = LONG_NAME;
  protected readonly manyNames = Array.from({ length: 40 }, (_, index) => `${LONG_NAME} ${index + 1}`);
  protected readonly description = `<p>Una clase <b>suave</b> para soltar la espalda.</p>
<ul><li>Trae una toalla</li><li>Ropa cómoda</li></ul>
<figure><img src="/assets/images/center-background.png" alt="La sala"></figure>`;

  protected async openSheet(title: string, texts: string[]): Promise<void> {
    const [{ MatBottomSheet }, { DefaultBottomSheetComponent }] = await Promise.all([
      import('@angular/material/bottom-sheet'),
      import('@app/shared/components/sheets/default-bottom-sheet.component'),
    ]);
    const items = texts.map((text, id) => ({ id, text }));
    const sheet = this.injector.get(MatBottomSheet).open(DefaultBottomSheetComponent, { data: { title, items } });
    sheet.afterDismissed().subscribe((id) => this.chosen.set(id));
  }
}
