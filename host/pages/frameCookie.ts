/** A cookie as a frame's browser keeps it: of this one host name, and only for frames within the app. */
export function frameCookie(setCookie: string): string {
  const [pair, ...attributes] = setCookie.split(";");
  const kept = attributes.filter((attribute) => !/^\s*(domain|samesite|secure|partitioned)\b/i.test(attribute));
  return [pair, ...kept, " SameSite=None; Secure; Partitioned"].join(";");
}
