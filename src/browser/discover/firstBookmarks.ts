/*
 * Lists well-known websites with icons from the app's own web host, not from the sites themselves.
 */
import { webBaseUrl } from "../../foundation/requests/hosts";
import type { BookmarkedPage } from "./Bookmarks";

/** What a new account begins with. */
export function firstBookmarks(): readonly BookmarkedPage[] {
  // Asks for the base address at each call, so the icons follow the host in use then.
  const icon = (path: string) => `${webBaseUrl()}/assets/${path}`;
  return [
    { title: "YouTube", url: "https://m.youtube.com/", iconUrl: icon("icon/youtube-mobile-icon.png") },
    { title: "Medium", url: "https://medium.com/", iconUrl: icon("mobile/Medium.png") },
    { title: "Wikipedia", url: "https://www.wikipedia.org/", iconUrl: icon("mobile/Wikipedia.png") },
    { title: "NYT", url: "https://www.nytimes.com/", iconUrl: icon("mobile/nyt.png") },
  ];
}
