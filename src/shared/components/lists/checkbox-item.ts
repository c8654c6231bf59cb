export interface CheckboxItem {
  id: number | string;
  actionName: string;
}
