/** Whose number a pack booking changes. */
export type PackAssistantsType = 'assistants' | 'participants';

export interface PackAssistantsData {
  type: PackAssistantsType;
  /** Null while what the member types is not valid. */
  assistants: number | null;
  min: number;
  max: number | null;
}
