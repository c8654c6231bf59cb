/** Whose number a pack booking changes. */
export enum PackAssistantsType {
  ASSISTANTS = 0,
  PARTICIPANTS = 1,
}

export interface PackAssistantsData {
  type: PackAssistantsType;
  /** Null while what the member types is not valid. */
  assistants: number | null;
  min: number;
  max: number;
}
