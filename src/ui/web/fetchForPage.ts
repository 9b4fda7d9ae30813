import { askHost } from "./frameRequests";

export interface PageFetch {
  readonly url: string;
  readonly method: "GET" | "POST";
  readonly headers?: Readonly<Record<string, string>>;
  readonly body?: string;
  /** Only the service's own addresses, also after redirects. */
  readonly trusted?: boolean;
}

export interface PageFetchAnswer {
  /** 0 when nobody answered: `statusText` says why. */
  readonly status: number;
  readonly statusText: string;
  /** The content's type. */
  readonly type: string;
  readonly body: string;
}

/** Asks another server for a page, without anything that belongs to the user. The host does it, and looks at the address. */
export async function fetchForPage(question: PageFetch): Promise<PageFetchAnswer> {
  const response = await askHost("POST", "/pages/fetch", question);
  if (!response.ok) throw new Error(`The host refuses the address: ${response.status}`);
  return response.json();
}
