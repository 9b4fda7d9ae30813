import { registerService, services } from "../foundation/services";
import { AccountManager } from "./AccountManager";
import { SignInFlow } from "./SignInFlow";
import { TeamAccount } from "./TeamAccount";

declare module "../foundation/services" {
  interface Services {
    accountManager: AccountManager;
    signInFlow: SignInFlow;
    teamAccount: TeamAccount;
  }
}

registerService("accountManager", () => new AccountManager());
registerService("accountSession", () => services.accountManager);
registerService("signInFlow", () => new SignInFlow());
registerService("teamAccount", () => new TeamAccount());
