/** Whether the service says with this code that the session isn't, or no longer, a valid one. */
export function refusesSession(code: number | undefined): code is 403 | 30025 {
  return code === 403 || code === 30025;
}
