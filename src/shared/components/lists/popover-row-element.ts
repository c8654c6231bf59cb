/** One action of a popover, which closes with the type of the tapped one. */
export interface PopoverRowElement<Type = number> {
  type: Type;
  iconClass?: string;
  text: string;
}
