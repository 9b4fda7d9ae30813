import type { ComponentType } from "react";
import type { IconName } from "../../ui/theme/icons";
import type { PageMessage } from "../../ui/web/frameMessages";
import type { BrowserViewModel } from "./BrowserViewModel";

export type PageTouch = Extract<PageMessage, { type: "touch" }>;
export type PageScroll = Omit<Extract<PageMessage, { type: "scroll" }>, "type" | "pageY">;

/** Where a component can draw something on the browser's page. */
export type BrowserPlace =
  /** In place of the web page, for addresses that the app draws itself. */
  | "inPlaceOfPage"
  /** Over the web page, between the bars. What isn't drawn there lets touches through. */
  | "overPage"
  /** Between the web page and the buttons of the toolbar. It hides with them. */
  | "aboveToolbar"
  /** In the address field, behind the address. */
  | "inAddressField"
  /** Behind the address field. */
  | "besideAddressField"
  /** In the middle of the toolbar, on pages of the web. */
  | "pageTools";

export interface BrowserMenuItem {
  readonly icon: IconName;
  readonly label: string;
  onTap(): unknown;
}

/**
 * A feature of the browser's page: it hears what happens there and draws what it has to show. `pageComponents` names
 * them all, and each page has its own.
 */
export interface BrowserPageComponent {
  readonly views?: Partial<Readonly<Record<BrowserPlace, ComponentType<{ browser: BrowserViewModel }>>>>;
  /** For the menu behind "more", before the items that are always there. */
  readonly menuItems?: readonly BrowserMenuItem[];
  /** Asked before an address is loaded, however it came: another address to show in its place. */
  replaceAddress?(address: string): string | undefined;
  /** What the address field and the tab's card say of an address that the component draws. */
  titleOf?(address: string): string | undefined;
  /** A picture of what the component draws in place of the page. */
  capture?(): Promise<Blob>;
  /** "Share" was tapped. True when the component shares the page by itself. */
  share?(address: string): boolean;
  /** "Refresh" was tapped. True when the component does it by itself. */
  refresh?(): boolean;
  /** Another page is shown, also when it has changed its address by itself. Once with the first one, as both. */
  uriChanged?(from: string, to: string): void;
  titleChanged?(title: string): void;
  iconChanged?(icon: string): void;
  /** From 0 to 100. */
  progressChanged?(progress: number): void;
  /** The page is there with all its pictures. */
  loadStopped?(address: string): void;
  touched?(touch: PageTouch): void;
  scrolled?(scroll: PageScroll): void;
  selectionChanged?(text: string): void;
  /** The page has more words for its translation. */
  untranslated?(): void;
  /** Another page of the app covers this one, such as the one with all tabs, or it closes. */
  hidden?(byTabs: boolean): void;
  dispose?(): void;
}
