import { webBaseUrl } from "../../foundation/requests/hosts";

/** Where others get the app. */
export function appDownloadAddress(): string {
  return `${webBaseUrl()}/download?platform=mobile`;
}
