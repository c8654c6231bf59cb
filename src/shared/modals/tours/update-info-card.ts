import type { ProductTourBackground } from '@app/core/updates/product-tour-background';
import type { ButtonBackground } from '../../components/buttons/button-background';

/** One card of a tour. Its texts are translated already. */
export interface UpdateInfoCard {
  img?: string;
  /** Address of an MP4 video. */
  video?: string;
  title: string;
  subtitle?: string;
  bottomTexts: string[];
  /** With it the card has a button that closes the modal. */
  buttonText?: string;
  buttonIcon?: string;
  skipButtonText?: string;
  /** The edition's own when absent. */
  background?: ProductTourBackground;
  buttonBackground?: ButtonBackground;
  imgOrVideoHasError?: boolean;
}
