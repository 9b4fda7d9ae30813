/*
 * Checks that the extension counts only where the type is empty or absent, so a `pdf` with the
 * extension `png` is no image.
 */
import { expect, test } from "vitest";
import { isImageFile } from "./fileType";

test.each([
  [{ fileType: "png" }, true],
  [{ fileType: "JPG" }, true],
  [{ fileType: "", fileExt: "JPG" }, true],
  [{ fileType: "svg" }, false],
  [{ fileExt: ".HEIC" }, true],
  [{ fileType: "heic" }, false], // no type that the service writes
  [{ fileType: "pdf", fileExt: "png" }, false],
  [{}, false],
])("isImageFile(%j) is %s", (file, image) => {
  expect(isImageFile(file)).toBe(image);
});
