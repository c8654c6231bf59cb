import { Directive, inject, input, type OnChanges, TemplateRef, ViewContainerRef } from '@angular/core';

interface RepeatContext {
  index: number;
}

/** Renders its template a given number of times: `*repeat="guests; let index = index"`. */
@Directive({ selector: '[repeat]' })
export class RepeatDirective implements OnChanges {
  /** Types the template's variables. */
  declare static readonly ngTemplateContextGuard: (directive: RepeatDirective, context: unknown) => context is RepeatContext;

  readonly amount = input(0, { alias: 'repeat' });

  private readonly template = inject<TemplateRef<RepeatContext>>(TemplateRef);
  private readonly viewContainer = inject(ViewContainerRef);

  ngOnChanges(): void {
    this.viewContainer.clear();
    for (let index = 0; index < this.amount(); index++) {
      this.viewContainer.createEmbeddedView(this.template, { index });
    }
  }
}
