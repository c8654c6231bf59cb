/** What a member signs in with. The password lives only in the protected credential store. */
export interface Credentials {
  usernameOrEmail: string;
  password: string;
}
