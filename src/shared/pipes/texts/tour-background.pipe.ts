/*
 * Settles the background by a chain of fallbacks: the card, then the edition in
 * customization.filterApp, then CUSTOM_APP.
 */
import { Pipe, type PipeTransform } from '@angular/core';
import { ProductTourBackground } from '@app/core/updates/product-tour-background';
import { customization } from '@app/customization';
import { GenericApps } from '@app/models/common/enumerations';

/**
 * Holds just the editions with a background of their own. Another edition finds undefined here,
 * which leads to CUSTOM_APP.
 */
const EDITION_BACKGROUNDS: Readonly<Record<number, ProductTourBackground>> = {
  [GenericApps.TESKFIT]: ProductTourBackground.TESKFIT,
  [GenericApps.TESKPLAY]: ProductTourBackground.TESKPLAY,
};

/** The background class of a product-tour card: its own, or else that of the edition. */
@Pipe({ name: 'tourBackground' })
export class TourBackgroundPipe implements PipeTransform {
  transform(card: { background?: ProductTourBackground }): ProductTourBackground {
    // ?? passes over null and undefined alone, so a falsy background set on the card would still
    // win.
    return card.background ?? EDITION_BACKGROUNDS[customization.filterApp] ?? ProductTourBackground.CUSTOM_APP;
  }
}
