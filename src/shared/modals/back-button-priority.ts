/** Of the hardware back button: that of a page, over which the modal, being later, wins. */
export const MODAL_BACK_BUTTON_PRIORITY = 10;
