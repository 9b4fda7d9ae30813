import type { PageFetch, PageFetchAnswer } from "./frameMessages";
import { askHost } from "./frameRequests";

/** Asks another server for a page, without anything that belongs to the user. The host does it, and looks at the address. */
export async function fetchForPage(question: PageFetch): Promise<PageFetchAnswer> {
  const response = await askHost("POST", "/pages/fetch", question);
  if (!response.ok) throw new Error(`The host refuses the address: ${response.status}`);
  return response.json();
}
