import { services } from "../foundation/services";
import { pages } from "../ui/pages/pages";

/** After a sign-in or a change of account: makes its data ready, tells the listeners, and shows its home page. */
export async function openHome(homePageSource: "signin" | "switch-workspace"): Promise<void> {
  void services.initOnAccountReady(); // the home page shows what is there, as at the start
  void services.accountManager.notifyAccountAwareListeners(false);
  await pages.go("/home", { homePageSource });
}
