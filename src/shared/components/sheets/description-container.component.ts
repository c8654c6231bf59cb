import { afterRenderEffect, Component, computed, ElementRef, inject, input } from '@angular/core';
import { ModalController } from '@app/core/overlays/modal-controller';
import { GetHtmlPipe } from '../../pipes/texts/get-html.pipe';
import type { DescriptionHtmlColor } from './description-html-color';

const colorClasses: Record<DescriptionHtmlColor, string> = {
  default: '',
  grey: 'grey__html',
  blue: 'blue__html',
};

/** A text that the centre wrote as HTML. Its pictures grow when tapped, unless they are links. */
@Component({
  selector: 'description-container',
  imports: [GetHtmlPipe],
  template: '<div class="inner-html__div" [class]="colorClass()" [innerHTML]="description() | getHtml"></div>',
  styles: ':host { display: block }',
  host: { '(click)': 'onTap($event)', '(keydown.enter)': 'onTap($event)', '(keydown.space)': 'onTap($event)' },
})
export class DescriptionContainerComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly modalController = inject(ModalController);

  readonly description = input<string | null>();
  readonly htmlColor = input<DescriptionHtmlColor>('default');

  protected readonly colorClass = computed(() => colorClasses[this.htmlColor()]);

  constructor() {
    afterRenderEffect(() => {
      this.description();
      for (const picture of this.element.querySelectorAll<HTMLElement>('img:not(a img)')) {
        picture.tabIndex = 0;
        picture.role = 'button';
      }
    });
  }

  protected async onTap(event: Event): Promise<void> {
    if (!(event.target instanceof HTMLImageElement) || event.target.closest('a')) return;
    event.preventDefault();
    const { ZoomImgModal } = await import('../../modals/zoom-img.modal');
    const modal = await this.modalController.create({
      component: ZoomImgModal,
      componentProps: { imageUrl: event.target.src },
      titleKey: 'image',
      cssClass: 'transparent__modal',
    });
    await modal.present();
  }
}
