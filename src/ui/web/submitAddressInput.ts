import { logInfo } from "../../foundation/log/logger";
import { isUrlOrIpText, webAddress } from "../../foundation/requests/webAddresses";
import { readSetting } from "../../foundation/storage/readSetting";
import { searchAnswersUrl } from "./searchAddresses";

/** The whole address of a site that somebody typed, perhaps without its scheme. Undefined for words to search for. */
export function typedSite(text: string): string | undefined {
  const hasScheme = /^[a-z][a-z\d+.-]*:\/\//i.test(text);
  const isWholeLink = /^https?:\/\/\S+$/i.test(text);
  if (!isWholeLink && !isUrlOrIpText(text)) return undefined;
  return webAddress(hasScheme ? text : `https://${text}`)?.href;
}

/** The address to open for what somebody typed or pasted: a site's own, or that of the page that answers a question. */
export function submitAddressInput(typed: string): string {
  const text = typed.trim();
  const address = typedSite(text);
  logInfo("browser", address ? "submit url" : "submit text"); // what is typed stays private
  return address ?? searchAnswersUrl(text, { pro: readSetting("enableProSearch") });
}
