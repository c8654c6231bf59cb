export interface BottomSheetItem {
  /** What the sheet closes with. */
  id: number;
  text: string;
}

export interface BottomSheetData {
  title: string;
  items: BottomSheetItem[];
}
