import { clientLocale } from "../device/clientLocale";
import { isTrustedHost } from "./isTrustedHost";

const languageSegment = /^[a-z]{2}(-[A-Z]{2})?$/;

/** The user's language, as it's written in the addresses of help pages. */
export function helpLanguage(): string {
  return clientLocale().replaceAll("_", "-");
}

/** Returns the address of a help page in the user's language, unless it names one already. Others stay as they are. */
export function localizeHelpUrl(address: URL): URL {
  const [help, second = "", ...rest] = address.pathname.slice(1).split("/");
  const language = helpLanguage();
  if (help !== "help" || !isTrustedHost(address.hostname) || language === "en" || languageSegment.test(second))
    return address;
  const localized = new URL(address);
  localized.pathname = ["help", language, ...(second ? [second] : []), ...rest].join("/");
  return localized;
}
