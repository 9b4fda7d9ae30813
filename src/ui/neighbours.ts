/** What the kit asks of the account area, which registers itself under this name. */
export interface PageSignIn {
  /** Signs in with the session that a page of the service hands over. */
  signInWithSession(sessionId: string): Promise<void>;
}

declare module "../foundation/services" {
  interface Services {
    pageSignIn: PageSignIn;
  }
}
