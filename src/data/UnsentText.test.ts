/*
 * Checks when typed text comes back to its place and when it is dropped. A new UnsentText for the
 * same place plays the restart, since its constructor reads what the key-value store holds. The
 * fake services are registered anew before each test, but the chat object is shared, so a test
 * that turns the mode on must turn it off again.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { type FakeAccountSession, registerFakeServices } from "../foundation/fakeServices";
import { replaceService } from "../foundation/services";
import { UnsentText } from "./UnsentText";

const chat = { isOn: false };
let account: FakeAccountSession;

beforeEach(() => {
  account = registerFakeServices();
  replaceService("temporaryChat", () => chat as never);
});

/** What the place shows after the app has ended and begun anew. */
const shown = (place: string, former = "") => new UnsentText(place, former).value;

function write(place: string, text: string, former = ""): UnsentText {
  const unsent = new UnsentText(place, former);
  unsent.set(text);
  return unsent;
}

test("a text waits in its place until it is sent or given up, and gives way to what is newer", () => {
  const wish = write("wish", "A boat");
  // This was typed over "Ann", so it comes back for "Ann" but gives way to "May".
  write("name", "Anna", "Ann");
  expect([shown("wish"), shown("name", "Ann"), shown("name", "May"), shown("reason")]).toEqual([
    "A boat",
    "Anna",
    "May",
    "",
  ]);
  wish.forget();
  write("name", "Ann", "Ann"); // as it was
  expect([shown("wish"), shown("name", "Ann")]).toEqual(["", "Ann"]);
});

test("nobody else sees it", () => {
  const wish = write("wish", "A boat");
  account.activeUserUid = "u2";
  expect(shown("wish")).toBe("");
  write("wish", "A house");
  // The object keeps the account it was made under. That one has ended, so forgetting leaves the
  // text of "u2" alone.
  wish.forget(); // the page of the former account closes
  expect(shown("wish")).toBe("A house");
  account.activeUserUid = "u1";
  expect(shown("wish")).toBe("A boat");
});

test("nothing stays of what is written beside a temporary chat", () => {
  write("wish", "A boat");
  chat.isOn = true;
  // Writing during the mode also removes the entry from before, so "A boat" doesn't return either.
  write("wish", "A secret boat");
  write("name", "Anna");
  chat.isOn = false;
  expect([shown("wish"), shown("name")]).toEqual(["", ""]);
});

test("old texts go, and so do the oldest when there is too much", () => {
  vi.useFakeTimers({ now: 0 });
  write("wish", "A boat");
  vi.setSystemTime(15 * 24 * 60 * 60 * 1000);
  expect(shown("wish")).toBe("");

  // The two long texts exceed 100,000 characters together. The newest is counted first, "2" fits
  // into the nearly 40,000 left, and the oldest no longer does.
  write("first", "1".repeat(60_000));
  write("second", "2");
  write("third", "3".repeat(60_000));
  expect([shown("first"), shown("second"), shown("third").length]).toEqual(["", "2", 60_000]);
  vi.useRealTimers();
});
