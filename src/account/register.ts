/*
 * Registers the account area's services when it is imported, and shows a toast whenever a setting
 * can't be stored. The factories create the objects, so importing this builds none of them by
 * itself.
 */
import { registerAccountService, registerService, services } from "../foundation/services";
import { unstoredChoices } from "../foundation/storage/readSetting";
import { text } from "../l10n/texts";
import { showToast } from "../ui/overlay/showToast";
import { AccountManager } from "./AccountManager";
import { ReviewPromptManager } from "./review/ReviewPromptManager";
import { SignInFlow } from "./SignInFlow";
import { TeamAccount } from "./workspaces/TeamAccount";

declare module "../foundation/services" {
  interface Services {
    accountManager: AccountManager;
    reviewPromptManager: ReviewPromptManager;
    signInFlow: SignInFlow;
    teamAccount: TeamAccount;
  }
}

registerService("accountManager", () => new AccountManager());
// A second name for the same object: it goes through services so that no second manager is made.
registerService("accountSession", () => services.accountManager);
registerService("reviewPromptManager", () => new ReviewPromptManager());
registerService("signInFlow", () => new SignInFlow());
registerAccountService("teamAccount", (account) => new TeamAccount(account));
unstoredChoices.subscribe(() => showToast(text("settingNotStored"), { type: "error" }));
