/*
 * Puts one set of rows through both functions; the empty last row is why both results end in a
 * line break.
 */
import { expect, test } from "vitest";
import { tableToCsv, tableToPlainText } from "./tableToCsv";

test("cells are quoted only where they have to be", () => {
  const rows = [["name", "price"], ['6" pipe', "1,50"], ["a\nb", ""], []];
  expect(tableToCsv(rows)).toBe('name,price\r\n"6"" pipe","1,50"\r\n"a\nb",\r\n');
  expect(tableToPlainText(rows)).toBe('name,price\n6" pipe,1,50\na\nb,\n');
});
