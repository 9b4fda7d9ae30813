import { services } from "../../foundation/services";
import { submitAddressInput } from "../../ui/web/submitAddressInput";
import { openInCurrentTab } from "./openInCurrentTab";

/** What was typed into a favourite can also be words to search for. */
export async function openFavorite(address: string): Promise<void> {
  const url = submitAddressInput(address);
  void services.visitHistory.recordVisit(url, address);
  await openInCurrentTab(url);
}
