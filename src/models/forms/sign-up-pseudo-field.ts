/** The fields of an account that no server defines. */
export enum SignUpPseudoField {
  USERNAME = -999,
  PASSWORD = -998,
  REPEAT_PASSWORD = -997,
}
