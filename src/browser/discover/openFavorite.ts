import { services } from "../../foundation/services";
import { submitAddressInput } from "../../ui/web/submitAddressInput";
import { openInCurrentTab } from "./openInCurrentTab";

/** What stands in a favourite may have been typed without its scheme. */
export async function openFavorite(address: string): Promise<void> {
  const url = submitAddressInput(address);
  void services.visitHistory.recordVisit(url, address);
  await openInCurrentTab(url);
}
