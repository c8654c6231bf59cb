export type TermsModalResult = 'decline' | 'accept';
