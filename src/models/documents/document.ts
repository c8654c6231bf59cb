import { DataRecord } from '../common/data-record';

/** How a member agrees to a document. */
export enum DocumentSignType {
  NOT_NECESSARY = 0,
  ONLY_ACCEPT = 1,
  MUST_BE_SIGNED = 2,
}

/** The state of a member's copy of a document. */
export enum UserDocumentState {
  NOT_NECESSARY = -1,
  NOT_ACCEPTED_NOT_SIGNED = 0,
  ACCEPTED = 1,
  ACCEPTED_AND_SIGNED = 2,
}

/** One of the centre's documents, to be read. */
export class DocumentContent extends DataRecord {
  readonly id: number = 0;
  /** HTML */
  readonly content: string = '';
  readonly signType: DocumentSignType = DocumentSignType.NOT_NECESSARY;

  mustBeSigned(): boolean {
    return this.signType === DocumentSignType.MUST_BE_SIGNED;
  }
}

export interface UserDocument {
  idDocument: number;
  idUserDocument: number;
  name: string;
  timestamp: string;
  downloadUrl: string;
  viewUrl: string;
  type: DocumentSignType;
  /** Still to be accepted or signed. */
  isPending: boolean;
}

/** One of the centre's public terms. */
export interface CenterDocument {
  id: number;
  signType: DocumentSignType;
}
