import { currentAccount } from "../../foundation/account";
import { list, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { services } from "../../foundation/services";
import { writeSetting } from "../../foundation/storage/readSetting";

const updateLanguagePreferences = serviceCall("POST", "/user/update_language_preferences", {
  fields: { languagePreferences: list(text) },
});

/** The last request. At the service each list replaces the one before, so they go one after the other. */
let sending: Promise<unknown> = Promise.resolve();

/** From now on the assistant answers in this language. The service keeps all chosen languages, the latest first. */
export async function chooseResponseLanguage(name: string): Promise<void> {
  await writeSetting("currentRespondLanguage", name);
  if (name === "auto") return;
  const { accountManager } = services;
  const others = accountManager.userInfo.languagePreferences?.filter((other) => other !== name) ?? [];
  const languagePreferences = [name, ...others];
  void accountManager.changeUserInfo({ languagePreferences });
  const account = currentAccount.value;
  sending = sending.then(() => (account.hasEnded ? undefined : updateLanguagePreferences({ languagePreferences })));
}
