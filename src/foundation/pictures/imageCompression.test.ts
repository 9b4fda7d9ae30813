/*
 * Drives the choice of a plan and the three compressing functions with a fake codec. `size` is
 * what reading a picture yields, or a failure when undefined, `bytesFor` sets how big each result
 * gets, and `encoded` collects the requests, so the rounds can be steered and counted without real
 * pictures.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { EncodingRequest, ImageSize } from "../../platform/EncodingRequest";
import { replaceService } from "../services";
import {
  compressImageToMaxLongSide,
  compressImageToTargetSize,
  compressJpgImageOnce,
  imageCompressPlan,
} from "./imageCompression";

/**
 * `vi.mock` is moved above the imports, so what its factory uses has to be hoisted too.
 */
const codec = vi.hoisted(() => ({
  size: undefined as ImageSize | undefined,
  encoded: [] as EncodingRequest[],
  /** How many bytes the encoder makes of a picture. */
  bytesFor: (_request: EncodingRequest): number => 1000,
}));
vi.mock("../../platform/imageCodec", () => ({
  readImageSize: async () => codec.size ?? Promise.reject(new Error("no picture")),
  encodeImage: async (request: EncodingRequest) => {
    codec.encoded.push(request);
    return new Blob([new Uint8Array(codec.bytesFor(request))], { type: request.type });
  },
}));

const limit = 3_879_731;
/**
 * One byte over the limit unless told otherwise, since a smaller JPEG would be returned before any
 * encoding.
 */
const file = (name: string, bytes = limit + 1) => new File([new Uint8Array(bytes)], name);
const encodedSizes = () => codec.encoded.map(({ width, height }) => [width, height]);

beforeEach(() => {
  replaceService("eventTracker", () => ({ reportEvent: vi.fn() }) as never);
  Object.assign(codec, { encoded: [], bytesFor: () => 1000 });
});

// 1080 / 1920 is exactly 9 / 16, which still counts as an ordinary shape, while 2000 / 1000 = 2
// lies beyond 16 / 9.
test.each([
  ["a.jpg", 4000, 3000, "targetSize"],
  ["a.JPEG", 1080, 1920, "targetSize"],
  ["a.jpg", 2000, 1000, "compressOnce"],
  ["a.png", 4000, 3000, "noCompress"],
  ["a.png", 7998, 100, "maxLongSide"],
])("the plan for %s of %d x %d is %s", async (name, width, height, plan) => {
  codec.size = { width, height };
  expect(await imageCompressPlan(file(name))).toEqual({ plan, size: codec.size });
});

test("what is no picture is sent as it is", async () => {
  codec.size = undefined;
  expect(await imageCompressPlan(file("a.pdf"))).toEqual({ plan: "noCompress" });
  const broken = file("a.jpg");
  expect(await compressImageToTargetSize(broken)).toBe(broken);
});

test("a JPEG picture shrinks until it is small enough, one at the limit stays", async () => {
  codec.size = { width: 4000, height: 3000 };
  // The target height falls by a quarter each round: 1920, 1440, 1080. The third is the first one
  // not above 1200, and a result of exactly the limit ends the loop.
  codec.bytesFor = ({ height }) => (height > 1200 ? limit + 1 : limit);
  const small = await compressImageToTargetSize(file("holiday.JPG"));
  expect(encodedSizes()).toEqual([
    [2560, 1920],
    [1920, 1440],
    [1440, 1080],
  ]);
  expect([small.size, small.type]).toEqual([limit, "image/jpeg"]);
  expect(small.name).toMatch(/^tessor_image_[\d-]+_[\d-]+\.JPG$/);
  const atLimit = file("a.jpg", limit);
  expect(await compressImageToTargetSize(atLimit)).toBe(atLimit);
  expect(await compressJpgImageOnce(atLimit)).toBe(atLimit);
});

test("a long picture keeps its format and loses only what is too long", async () => {
  codec.size = { width: 8000, height: 2000 };
  expect((await compressImageToMaxLongSide(file("a.png"))).type).toBe("image/png");
  // The scale is 7998 / 8000 = 0.99975, which makes the height 1999.5, rounded to 2000.
  expect(encodedSizes()).toEqual([[7998, 2000]]);
  codec.size = { width: 7998, height: 2000 };
  const fitting = file("a.png");
  expect(await compressImageToMaxLongSide(fitting)).toBe(fitting);
});
