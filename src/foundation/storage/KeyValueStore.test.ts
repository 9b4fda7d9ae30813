import { beforeEach, expect, test } from "vitest";
import { type FakeAccountSession, memoryStorage, registerFakeServices } from "../fakeServices";
import { addLogListener } from "../log/logger";
import { ConfigManager } from "./ConfigManager";
import { KeyValueStore } from "./KeyValueStore";

let account: FakeAccountSession;
let storage: Storage;
let store: KeyValueStore;
let config: ConfigManager;

beforeEach(() => {
  account = registerFakeServices();
  storage = memoryStorage();
  store = new KeyValueStore(storage);
  config = new ConfigManager(store);
});

test("each account has its own values, the device's are common", () => {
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
  expect(new KeyValueStore(storage)).toMatchObject({ localDeviceId, localDeviceIdCreateTime });
});

test("a full storage fails the write, not its caller", async () => {
  storage.setItem = () => {
    throw new Error("full");
  };
  const written = store.writeString("Bot", "b1");
  await expect(written).rejects.toThrow("full");
});

test("settings keep their kind and their stored name", () => {
  void config.writeConfigValue("sendByEnter", false);
  void config.writeConfigValue("systemMode", "dark");
  void config.writeConfigValue("textLetterSpacing", 0.5);
  void config.writeConfigValue("workspaceInfoList", ["a", "b"]);
  expect(storage.getItem("u1_config_key_sendByEnter")).toBe("false");
  expect(storage.getItem("SystemMode")).toBe(`"dark"`);
  expect(config.readConfigValue("sendByEnter", true)).toBe(false);
  expect(config.readConfigValue("textLetterSpacing", 0)).toBe(0.5);
  expect(config.readConfigValueOrNull("workspaceInfoList", "list")).toEqual(["a", "b"]);
  void config.writeConfigValue("systemMode", undefined);
  expect(config.readConfigValue("systemMode", "light")).toBe("light");
});

test("a value of another kind counts as none and is logged", () => {
  const log: string[] = [];
  const stop = addLogListener(({ message }) => log.push(message));
  void config.writeConfigValue("firstLaunchTime", 7);
  expect(config.readConfigValue("firstLaunchTime", "never")).toBe("never");
  expect(config.readConfigValueOrNull("firstLaunchTime")).toBe(7);
  expect(log).toEqual(["<ConfigManager> get config error"]);
  stop();
});
