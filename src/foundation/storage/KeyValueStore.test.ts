/*
 * Checks the store and the settings above it over one storage in memory. Tests write through the
 * store or put raw text into the storage, then read it back, and they change accounts by setting
 * activeUserUid. A setItem that throws plays the full storage.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { type FakeAccountSession, memoryStorage, registerFakeServices } from "../fakeServices";
import { replaceService } from "../services";
import { KeyValueStore } from "./KeyValueStore";
import { followSetting, readSetting, unstoredChoices, writeSetting } from "./readSetting";

let account: FakeAccountSession;
let storage: Storage;
let store: KeyValueStore;

beforeEach(() => {
  account = registerFakeServices();
  storage = memoryStorage();
  store = new KeyValueStore(storage);
  // Whoever asks services for the store from here on gets the one over this test's storage.
  replaceService("keyValueStore", () => store);
});

test("each account has its own values, the device's are common", () => {
  // The text is stored before the promise is returned, so the reads below need no await.
  void store.writeString("Bot", "b1");
  void store.writeBool("ProxyEnableKey", true, false);
  account.activeUserUid = "";
  expect(store.readString("Bot")).toBeUndefined();
  expect(store.readBool("ProxyEnableKey", false)).toBe(true);
  void store.writeInt("Count", 3);
  expect(storage.getItem("_Count")).toBe("3");
  account.activeUserUid = "u1";
  expect(store.readString("Bot")).toBe("b1");
  void store.removeKey("Bot");
  expect(store.readString("Bot")).toBeUndefined();
});

test("the device keeps its name", () => {
  const { localDeviceId, localDeviceIdCreateTime } = store;
  expect(localDeviceId).toMatch(/^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/);
  account.activeUserUid = "u2";
  // The getters above stored both values under keys without a uid, so a second store finds them
  // for u2 as well.
  expect(new KeyValueStore(storage)).toMatchObject({ localDeviceId, localDeviceIdCreateTime });
});

test("a full storage fails the write, not its caller", async () => {
  storage.setItem = () => {
    throw new Error("full");
  };
  const written = store.writeString("Bot", "b1");
  await expect(written).rejects.toThrow("full");
});

test("a value that another app left under a key is absent", () => {
  // The first text fails to parse, the second parses to a number where a string is wanted.
  storage.setItem("session_id", "{not json");
  storage.setItem("CurrentUid", "7");
  expect([store.readString("session_id", false), store.readString("CurrentUid", false)]).toEqual([
    undefined,
    undefined,
  ]);
});

test("a setting counts as its standard until it is set to something that it accepts", async () => {
  expect([readSetting("chatFontSize"), readSetting("firstLaunchTime")]).toEqual(["normal", 0]);
  void writeSetting("chatFontSize", "large");
  expect(storage.getItem("u1_config_key_chatFontSize")).toBe(`"large"`);
  expect(readSetting("chatFontSize")).toBe("large");
  // This is a string, but no size that the setting accepts. "soon" is even of the wrong kind.
  storage.setItem("u1_config_key_chatFontSize", `"huge"`);
  storage.setItem("config_key_firstLaunchTime", `"soon"`);
  expect([readSetting("chatFontSize"), readSetting("firstLaunchTime")]).toEqual(["normal", 0]);
});

test("when the storage is full, each choice of the user's is told once, and nothing that the app notes", async () => {
  storage.setItem = () => {
    throw new Error("full");
  };
  const tell = vi.fn();
  unstoredChoices.subscribe(tell);
  await expect(writeSetting("lastAppLaunchTime", 1)).rejects.toThrow("full");
  expect(tell).not.toHaveBeenCalled();
  // Both writes start before either failure is awaited, and the two together are told once.
  const pair = [writeSetting("chatVoiceSetting", "echo"), writeSetting("chatVoiceName", "Echo")];
  for (const write of pair) await expect(write).rejects.toThrow("full");
  expect(tell).toHaveBeenCalledOnce();
});

test("who follows a setting hears each other value, also when another account comes", () => {
  const heard: boolean[] = [];
  const stop = followSetting("sendByEnter", (value) => heard.push(value));
  for (const value of [true, true, undefined, true]) void writeSetting("sendByEnter", value);
  account.activeUserUid = "u2";
  account.activeUserUid = "u1";
  stop();
  void writeSetting("sendByEnter", false);
  // The standard false comes at once, then true, and the repeated true is silent. Undefined brings
  // back false, then true follows. u2 has no value and gives false, u1 gives true, and after
  // stop() nothing more is heard.
  expect(heard).toEqual([false, true, false, true, false, true]);
});
