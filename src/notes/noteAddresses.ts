import { webBaseUrl } from "../foundation/requests/hosts";

const path = "/webapp/memo/detail";

/** Where others read a shared note. */
export function sharedNoteAddress(uid: string): string {
  return withId(path, uid);
}

/** Where its owner writes it. Without a note it is a new one. */
export function noteEditorAddress(uid?: string): string {
  return uid === undefined ? `${webBaseUrl()}${path}/new/webview` : withId(`${path}/webview`, uid);
}

function withId(at: string, uid: string): string {
  return `${webBaseUrl()}${at}?${new URLSearchParams({ id: uid })}`;
}

/** The pages of notes can ask much of the app, and so no other address opens in their place. */
export function isNotePage(address: string): boolean {
  const { origin, pathname } = new URL(address);
  return origin === webBaseUrl() && (pathname === path || pathname.startsWith(`${path}/`));
}
