import { loggedBody } from "../log/loggedBody";
import { logInfo } from "../log/logger";
import { localizeHelpUrl } from "./localizeHelpUrl";

function parseAddress(text: string, schemes: readonly string[]): URL | undefined {
  if (!URL.canParse(text)) return undefined;
  const address = new URL(text);
  return schemes.includes(address.protocol) ? address : undefined;
}

/** The gate for whatever a link, a reply or the service wants the app to show or load: undefined must not be opened. */
export function webAddress(text: string): URL | undefined {
  return parseAddress(text, ["http:", "https:"]);
}

/** The gate for links that leave the app. They may also start a mail or a call. */
export function outsideAddress(text: string): URL | undefined {
  return parseAddress(text, ["http:", "https:", "mailto:", "tel:"]);
}

/** Opens a link outside the app, if it passes the gate, and returns whether it did. Help comes in the user's language. */
export function openUrlExternally(link: string): boolean {
  const passed = outsideAddress(link);
  const address = passed && localizeHelpUrl(passed);
  logInfo("share", `open url ${loggedBody(`${link} ${address?.href}`)}`);
  if (!address) return false;
  // A mail or a call starts another app. In a new tab it would leave an empty page behind.
  if (webAddress(link)) open(address, "_blank", "noopener");
  else location.assign(address);
  return true;
}

/** Where a picture or another file of any host is fetched. Scripts can't read other hosts' files, the app's host can. */
export function mediaAddress(address: string): string {
  const isForeign = webAddress(address) && new URL(address).origin !== location.origin;
  return isForeign ? `/media?url=${encodeURIComponent(address)}` : address;
}

const ipHost = /^(?:[0-9]{1,3}\.){3}[0-9]{1,3}$/;
const typedAddress =
  /^(http:\/\/www\.|https:\/\/www\.|http:\/\/|https:\/\/)?[a-zA-Z0-9]+([-.][a-zA-Z0-9]+)*\.[a-zA-Z]{2,}(:[0-9]{1,5})?(\/.*)?$/;

/** Whether a typed text is a web address rather than words to search for. An IP address needs its scheme. */
export function isUrlOrIpText(text: string): boolean {
  return (URL.canParse(text) && ipHost.test(new URL(text).hostname)) || typedAddress.test(text);
}

/** Names a file in the caches: its address is signed anew each time. */
export const withoutQuery = (address: string): string => address.split("?", 1)[0]!;
