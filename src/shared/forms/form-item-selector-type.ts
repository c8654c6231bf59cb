/** How the choices of a select are shown; the mobile kit's own names. */
export enum FormItemSelectorType {
  POPOVER = 'popover',
  MODAL = 'modal',
  NO_SELECTOR = 'no-selector',
}
