import { Component, signal } from '@angular/core';
import { KitExampleComponent } from './kit-example.component';

@Component({
  selector: 'kit-theme',
  imports: [KitExampleComponent],
  template: `
    <kit-example name="Colours" [inline]="true">
      @for (color of colors(); track color) {
        <span class="color">
          <span class="patch" [style.background]="'var(' + color + ')'"></span>
          {{ color.slice(8) }}
        </span>
      }
    </kit-example>
    <kit-example name="Type">
      @for (size of sizes; track size) {
        <p [style.font-size]="'var(--text-' + size + ')'">{{ size }} · Yoga suave, martes 18:30, 12,50 €</p>
      }
      <h1>Heading 1</h1>
      <h2>Heading 2</h2>
      <p>
        Reserva tu plaza hasta diez minutos antes de la clase. Si no puedes venir, libera tu sitio: alguien de la lista de espera
        lo agradecerá.
        <a href="#">Más información</a>
      </p>
    </kit-example>
    <kit-example name="Icons: fal, far, fas" [inline]="true">
      @for (icon of icons(); track icon) {
        <span class="icon">
          <span>
            <i class="fal" [class]="icon"></i>
            <i class="far" [class]="icon"></i>
            <i class="fas" [class]="icon"></i>
          </span>
          {{ icon.slice(3) }}
        </span>
      }
    </kit-example>
  `,
  styles: `
    .color,
    .icon {
      display: grid;
      gap: var(--space-1);
      width: 6.5rem;
      font-size: var(--text-xs);
    }

    .patch {
      height: 2.5rem;
      border: 1px solid var(--color-border);
      border-radius: var(--radius-sm);
    }

    i {
      font-size: 1.5rem;
    }
  `,
})
export class KitThemeComponent {
  protected readonly sizes = ['xs', 'sm', 'md', 'lg', 'xl', '2xl', '3xl'];
  protected readonly colors = signal<string[]>([]);
  protected readonly icons = signal<string[]>([]);

  constructor() {
    const rules = [...document.styleSheets]
      .flatMap((sheet) => [...sheet.cssRules])
      .filter((rule) => rule instanceof CSSStyleRule);
    this.colors.set(rules.flatMap((rule) => [...rule.style].filter((name) => /^--color-(?!on-|overlay)/.test(name))));
    this.icons.set(rules.map((rule) => rule.selectorText.slice(1)).filter((name) => /^fa-(?!solid)[a-z-]+$/.test(name)));
  }
}
