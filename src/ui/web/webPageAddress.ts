import { clientLocale } from "../../foundation/device/clientLocale";
import { webBaseUrl } from "../../foundation/requests/hosts";
import type { FrameEntry } from "./FrameHistory";

export interface WebPageArgs {
  readonly title?: string;
  readonly queryParameters?: Readonly<Record<string, string>>;
  /** The whole address, in place of a path on the service's web host. */
  readonly url?: string;
  /** The web page that leads to it. */
  readonly ledBy?: string | undefined;
  /** After a reload: the pages that one had come through, and where one was. */
  readonly visited?: readonly FrameEntry[];
  readonly index?: number;
}

/** The address of one of the service's web pages, in the user's language. */
export function webPageAddress(path = "/404", { queryParameters, url }: WebPageArgs = {}): string {
  if (url) return url;
  const address = new URL(webBaseUrl());
  address.pathname = path;
  address.search = String(new URLSearchParams({ ...queryParameters, locale: clientLocale() }));
  return address.href;
}
