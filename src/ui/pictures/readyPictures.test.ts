/*
 * Prepares a picture with reading and measuring replaced by fixed results, then empties the store.
 */
import { resolveObjectURL } from "node:buffer";
import { expect, test, vi } from "vitest";
import { findReadyPicture, forgetReadyPictures, preparePicture } from "./readyPictures";

vi.mock("../../foundation/pictures/readPicture", () => ({ readPicture: async () => new Blob(["a picture"]) }));
vi.mock("../../platform/imageCodec", () => ({ readImageSize: async () => ({ width: 4, height: 3 }) }));

test("a view can go on showing a picture that is forgotten", async () => {
  const request = { url: "https://cdn.example/a.jpg", cacheKey: "a", box: {}, fills: false };
  const shown = await preparePicture(request);
  forgetReadyPictures();
  expect(findReadyPicture(request)).toBeUndefined();
  // Forgetting drops the entry but must not revoke its object URL, since a mounted view may still
  // show it.
  expect(await resolveObjectURL(shown.address)?.text()).toBe("a picture");
});
