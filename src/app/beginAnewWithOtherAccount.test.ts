/*
 * Checks which changes of the stored user id make the app reload. A bare EventTarget plays the
 * browser window, and a mock counts the calls of location.replace.
 */
import { expect, test, vi } from "vitest";
import { currentUidKey } from "../account/AccountManager";
import { registerFakeServices } from "../foundation/fakeServices";
import { replaceService, services } from "../foundation/services";
import { beginAnewWithOtherAccount } from "./beginAnewWithOtherAccount";

test("the app begins anew when another tab changes the account, but not with late news of its own sign-in", async () => {
  registerFakeServices();
  replaceService("accountManager", () => ({ activeUserUid: "u1" }) as never);
  const tab = Object.assign(new EventTarget(), { location: { replace: vi.fn() } });
  // Bound to the fake tab, because the tested function calls the global addEventListener without a
  // receiver.
  vi.stubGlobal("addEventListener", tab.addEventListener.bind(tab));
  vi.stubGlobal("location", tab.location);
  beginAnewWithOtherAccount();
  // Returns the total of reloads so far, not those of this one call: u1 equals the active user and
  // leaves 0, then u2 raises it to 1.
  const reloadsFor = async (uid: string) => {
    await services.keyValueStore.writeString(currentUidKey, uid, false);
    tab.dispatchEvent(Object.assign(new Event("storage"), { key: currentUidKey }));
    return tab.location.replace.mock.calls.length;
  };
  expect([await reloadsFor("u1"), await reloadsFor("u2")]).toEqual([0, 1]);
});
