import { expect, test } from "vitest";
import { readSettings } from "../settings";
import { OwnerNames, shareOf } from "./owners";
import { pageServices } from "./PageServices";
import { Seal } from "./Seal";

const names = new OwnerNames(new Seal("kept"));

test.each([
  ["2001:db8::1:2:3:4", "2001:db8::5:2:3:4", true],
  ["2001:db8:1::1", "2001:db8:2::1", false],
  ["::ffff:192.0.2.1", "192.0.2.1", true],
  ["192.0.2.1", "192.0.2.2", false],
])("people who aren't signed in at %s and at %s have one share: %s", (one, other, isSame) => {
  const [first, second] = [one, other].map((address) => shareOf(names.ofNobody("", address).session));
  expect(first === second).toBe(isSame);
});

test("one person's pages, with all that they embed, make the host forget nobody else's", () => {
  const { sites } = pageServices(readSettings({}));
  const [ada, bob] = ["ada", "bob"].map((name) => names.ofPerson(name, name, name));
  const kept = sites.siteFor(new URL("https://shop.test/"), bob!);
  for (let at = 0; at < 10_100; at++) {
    const page = sites.siteFor(new URL(`https://p${at}.test/`), ada!);
    sites.siteFor(new URL("https://shop.test/"), ada!, page);
  }
  expect(sites.siteNamed(kept.name)).toBe(kept);
});
