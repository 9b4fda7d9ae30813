import { services } from "../foundation/services";
import { pages } from "../ui/pages/pages";

/** Makes the account ready that has just come, tells those who wait for one, and shows its home page. */
export async function openHome(homePageSource: "signin" | "switch-workspace"): Promise<void> {
  void services.initOnAccountReady(); // the home page shows what is there, as at the start
  void services.accountManager.notifyAccountAwareListeners(false);
  await pages.go("/home", { homePageSource });
}
