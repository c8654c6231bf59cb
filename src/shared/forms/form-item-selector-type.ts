/** How the choices of a select are shown; the mobile kit's own names. */
export type FormItemSelectorType = 'popover' | 'modal' | 'no_selector';
