/*
 * Checks the limits of `HeldBytes` for one person and for many.
 */
import { expect, test } from "vitest";
import { HeldBytes } from "./HeldBytes";

const MB = 2 ** 20;

test("a person has a bounded share, which shrinks when many have much, and is free again", () => {
  const bytes = new HeldBytes();
  const [first, second] = [bytes.of("ada"), bytes.of("ada")];
  first(150 * MB);
  expect(() => second(60 * MB)).toThrow();
  first(0);
  second(61 * MB);
  second(0);

  for (let person = 0; person < 10; person++) bytes.of(`${person}`)(100 * MB);
  // Ten others hold 1000 MB, so ada's limit falls from 200 to 1000 / 10 = 100 MB.
  expect(() => first(150 * MB)).toThrow();
  first(0);
  first(10 * MB);
});
