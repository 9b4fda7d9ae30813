/*
 * How the browser's copies of a site's cookies are named, and the lines that scripts have written and the host hasn't
 * taken yet. With "__Host-" no page under another name can plant them.
 */
export const copied = "__Host-c-";
export const written = "__Host-w-";
export const cookieKind = "; Path=/; Secure; SameSite=None; Partitioned";
