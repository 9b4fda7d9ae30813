import { services } from "../foundation/services";
import { pages } from "../ui/pages/pages";

/** Call it after a sign-in or a change of account. Prepares its data, tells the listeners and opens its home page. */
export async function openHome(homePageSource: "signin" | "switch-workspace"): Promise<void> {
  void services.initOnAccountReady(); // the home page doesn't wait for it, as at the app's start
  void services.accountManager.notifyAccountAwareListeners(false);
  await pages.go("/home", { homePageSource });
}
