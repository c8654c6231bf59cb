/** Priority of the hardware back button. Pages have the same; the latest listener wins. */
export const MODAL_BACK_BUTTON_PRIORITY = 10;
