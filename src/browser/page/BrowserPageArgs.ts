import type { BrowserOpenOrigin } from "../../ui/web/neighbours";

/** For what a page of the browser is opened, as addresses say it. */
export const PageAssistantKind = { webSummary: "web-summary", webChat: "web-chat", other: "other" } as const;
export type PageAssistantKind = (typeof PageAssistantKind)[keyof typeof PageAssistantKind];

/** What "/browser" opens with. Pages that let the user choose one for the browser answer the same. */
export interface BrowserPageArgs {
  /** The tab's id. */
  readonly tab: number;
  /** Is loaded unless the tab shows it. Without one the tab's own page shows. */
  readonly url?: string;
  /** The web page that leads to it. Absent where a person asks for it. */
  readonly ledBy?: string | undefined;
  readonly extras?: Readonly<Record<string, unknown>>;
  /** The video whose summary is wanted. */
  readonly videoId?: string;
  /** "Close" leads back to a chat, or else home. */
  readonly origin?: BrowserOpenOrigin;
  readonly kind?: PageAssistantKind;
  /** After a reload: which of the tab's pages was shown. */
  readonly index?: number;
}
