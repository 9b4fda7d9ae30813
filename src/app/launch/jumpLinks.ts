import { JumpTypeEnum } from "../../foundation/enumerations";
import { logInfo } from "../../foundation/log/logger";
import { localizeHelpUrl } from "../../foundation/requests/localizeHelpUrl";
import { webAddress } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { startRecord } from "../../foundation/startRecord";
import { openNote } from "../../notes/openNote";
import { pages } from "../../ui/pages/pages";
import { isShownInApp } from "../../ui/web/isShownInApp";
import { openUrlInNewTab } from "../../ui/web/openUrlInNewTab";
import { linkKeys } from "./arrivals";
import { openConversationFromLink } from "./openConversationFromLink";
import { openInInnerBrowser } from "./openInInnerBrowser";
import { partsOfAddress } from "./partsOfAddress";
import { untilOpened } from "./untilOpened";

const extensionScheme = "tessorsafariextension:";

/**
 * Returns the text as an address if it is one of the app's own links. Their query says what to open: the service can
 * have web pages on the same host.
 */
export function universalLink(text: string): URL | undefined {
  const address = webAddress(text.trim());
  const isOwn = address && [location.host, ...startRecord().linkHosts].includes(address.host);
  return isOwn && linkKeys.some((key) => address.searchParams.has(key)) ? address : undefined;
}

/** `ledBy` is the address of the web page on which the link stands. */
type Opener = (value: string, link: URL, ledBy?: string) => unknown;

/** Open what each parameter of a link's query names. They return false when that can't be opened. */
const openers: Record<(typeof linkKeys)[number], Opener> = {
  convId: (id, link) => openConversationFromLink(id, link.searchParams.has("remixArtifact")),
  botUid: (botUid) => {
    services.eventTracker.reportEvent("chat_open_from_link_or_js", { bot_id: botUid });
    return untilOpened(() => services.openChat({ botUid }));
  },
  memoId: (uid) => untilOpened(() => openNote(uid)),
  web: (address, _link, ledBy) => openWebAddress(decoded(address), ledBy),
  jumpType: (jumpType, link, ledBy) => {
    const target = decoded((link.searchParams.get("jumpLink") ?? "").replaceAll("+", " "));
    const { deepLinkRouter } = services;
    if (!deepLinkRouter.canOpen(target, jumpType)) return false;
    // Not `isTapped`: any web page can have such a link under any words, so a tap on it doesn't ask for the camera.
    if (jumpType === JumpTypeEnum.inApp) return untilOpened(() => deepLinkRouter.route(target, jumpType, false));
    const address = new URL(target);
    // Without a tap just before, browsers open no window outside the app. `openWebAddress` then asks the user first.
    if (jumpType === JumpTypeEnum.browser || !isShownInApp(address))
      return openWebAddress(localizeHelpUrl(address).href, ledBy);
    return openInInnerBrowser(address, ledBy);
  },
};

/** Addresses in a query are percent-encoded twice. Returns an empty text when the second encoding is broken. */
function decoded(value: string): string {
  try {
    return decodeURIComponent(value);
  } catch {
    return "";
  }
}

function openWebAddress(address: string, ledBy?: string): unknown {
  return webAddress(address) !== undefined && untilOpened(() => openUrlInNewTab(address, "other", ledBy));
}

/** Opens what the link names in its query. Returns false when that is nothing or can't be opened. */
export async function handleJumpLink(link: URL, ledBy?: string): Promise<boolean> {
  const key = linkKeys.find((each) => link.searchParams.has(each));
  const value = key && link.searchParams.get(key);
  if (!value) return false;
  logInfo("share", `handleJumpLink ${key}`);
  return (await openers[key](value, link, ledBy)) !== false;
}

/** As `handleJumpLink`, for a link from outside. Any website can lead there, so what opens never counts as typed. */
export function handleOutsideLink(link: URL): Promise<boolean> {
  return handleJumpLink(link, "about:blank");
}

/** Opens what a link names through which the user came into the app. */
export async function onPlatformLink(link: string): Promise<void> {
  if (link.startsWith(extensionScheme)) return openExtensionLink(link);
  const address = universalLink(link);
  if (address) await handleOutsideLink(address);
  else logInfo("share", "this link is none of the app's");
}

async function openExtensionLink(link: string): Promise<void> {
  const { firstSegment, query } = partsOfAddress(link);
  const id = query.get("id");
  if (firstSegment !== "chat" && !(firstSegment === "conversation" && id)) return;
  pages.popTo("/home");
  services.currentHome.value?.switchHomeTab("chat");
  if (id) await openConversationFromLink(id);
}
