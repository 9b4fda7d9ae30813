import { clientLocale } from "../../foundation/device/clientLocale";
import { isTrustedHost } from "../../ui/web/isTrustedHost";

const languageSegment = /^[a-z]{2}(-[A-Z]{2})?$/;

/** The user's language as help pages have it in their address. */
export function helpLanguage(): string {
  return clientLocale().replaceAll("_", "-");
}

/** Leads to a help page of the service in the user's language, unless the address names one. */
export function localizeHelpUrl(address: URL): URL {
  const [help, second = "", ...rest] = address.pathname.slice(1).split("/");
  const language = helpLanguage();
  if (help !== "help" || !isTrustedHost(address.hostname) || language === "en" || languageSegment.test(second))
    return address;
  const localized = new URL(address);
  localized.pathname = ["help", language, ...(second ? [second] : []), ...rest].join("/");
  return localized;
}
