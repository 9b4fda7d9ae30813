/*
 * Checks that the limit on the list's characters drops the oldest entries but spares the current
 * one.
 */
import { expect, test } from "vitest";
import { FrameHistory } from "./FrameHistory";

const page = (address: string) => ({ asked: address, address, title: "" });
const long = (start: string) => page(start + "x".repeat(30_000));

test("a page that gives itself long addresses on and on pushes out its own, but never itself", () => {
  const history = new FrameHistory([page("a")], 0);
  // Each entry counts about 60,000 characters, `asked` and `address` together, so 33 of them fit
  // under 2,000,000.
  for (let at = 0; at < 49; at++) history.put(long(`${at} `), "new", undefined);
  const { length } = JSON.stringify(history.pages);
  expect([length < 2_100_000, history.current?.address.slice(0, 3)]).toEqual([true, "48 "]);
  history.index = 0;
  history.change(long("longer than before"));
  expect(history.current?.address).toMatch(/^longer/);
});
