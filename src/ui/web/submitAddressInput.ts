import { logInfo } from "../../foundation/log/logger";
import { isUrlOrIpText, webAddress } from "../../foundation/requests/webAddresses";
import { readSetting } from "../../foundation/storage/readSetting";
import { searchAnswersUrl } from "./searchAddresses";

/** The address to open for what somebody typed or pasted: a site's own, or that of the page that answers a question. */
export function submitAddressInput(typed: string): string {
  const text = typed.trim();
  const hasScheme = /^[a-z][a-z\d+.-]*:\/\//i.test(text);
  const isWholeLink = /^https?:\/\/\S+$/i.test(text);
  const address = isWholeLink || isUrlOrIpText(text) ? webAddress(hasScheme ? text : `https://${text}`) : undefined;
  logInfo("browser", address ? "submit url" : "submit text"); // what is typed stays private
  return address?.href ?? searchAnswersUrl(text, { pro: readSetting("enableProSearch") });
}
