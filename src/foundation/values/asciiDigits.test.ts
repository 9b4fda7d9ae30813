/*
 * Writes the same six digits in five other scripts and in ASCII, which has to pass through
 * unchanged.
 */
import { expect, test } from "vitest";
import { asciiDigits } from "./asciiDigits";

test.each(["٠١٢٣٤٩", "۰۱۲۳۴۹", "०१२३४९", "๐๑๒๓๔๙", "０１２３４９", "012349"])("%s", (typed) => {
  expect(asciiDigits(typed)).toBe("012349");
});
