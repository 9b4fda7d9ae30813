import { ValueStream } from "../platform/ValueStream";
import { currentAccount, enterAccount } from "./account";
import { TimeZoneManager } from "./device/TimeZoneManager";
import type { AccountSession } from "./neighbours";
import type {} from "./register"; // the type check of the tests learns here what the registry holds
import { replaceService } from "./services";
import { KeyValueStore } from "./storage/KeyValueStore";

/** For tests: what the browser's storage does, in memory. */
export function memoryStorage(): Storage {
  const entries = new Map<string, string>();
  return {
    getItem: (key) => entries.get(key) ?? null,
    setItem: (key, value) => void entries.set(key, value),
    removeItem: (key) => void entries.delete(key),
    clear: () => entries.clear(),
    key: (index) => [...entries.keys()][index] ?? null,
    get length() {
      return entries.size;
    },
  };
}

/** For tests: an account without an account area. `logouts` lists the codes with which it was signed out. */
export class FakeAccountSession implements AccountSession {
  readonly sessionMarks = new ValueStream<string | undefined>("mark1");
  readonly logouts: number[] = [];

  get activeUserUid(): string {
    return currentAccount.value.uid;
  }

  set activeUserUid(uid: string) {
    void enterAccount(uid);
  }

  get sessionMark(): string | undefined {
    return this.sessionMarks.value;
  }

  set sessionMark(mark: string | undefined) {
    this.sessionMarks.set(mark);
  }

  saveSessionMark(mark: string): void {
    this.sessionMark = mark;
  }

  async forceLogout(code: number): Promise<void> {
    await Promise.resolve();
    this.logouts.push(code);
    this.sessionMark = undefined;
  }
}

/** For tests: a signed-in account and what a request asks for. */
export function registerFakeServices(): FakeAccountSession {
  const account = new FakeAccountSession();
  const store = new KeyValueStore(memoryStorage());
  void store.writeString("locale", "en", false);
  replaceService("accountSession", () => account);
  replaceService("keyValueStore", () => store);
  replaceService("timeZoneManager", () => new TimeZoneManager());
  account.activeUserUid = ""; // a new stay, with nothing of the last test
  account.activeUserUid = "u1";
  return account;
}
