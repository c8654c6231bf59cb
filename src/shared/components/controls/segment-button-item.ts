export interface SegmentButtonItem {
  id: number;
  text: string;
  badgeCount?: number;
}
