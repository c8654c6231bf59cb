export enum TermsModalResult {
  DECLINE = 0,
  ACCEPT = 1,
}
