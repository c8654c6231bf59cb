/** How the options of a select are shown, in Ionic's names. */
export type FormItemSelectorType = 'popover' | 'modal' | 'no_selector';
