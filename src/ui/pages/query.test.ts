/*
 * Checks that page parameters survive the way into an address and back, that missing and standard
 * values stay out of it, and that bad queries throw. One table of codecs serves all the tests.
 */
import { expect, it } from "vitest";
import {
  optionalQuery,
  queryAddress,
  queryFlag,
  queryInteger,
  queryMember,
  queryText,
  queryTexts,
  queryWithDefault,
  readQuery,
  writeLocation,
} from "./query";

const codecs = {
  taskId: queryText,
  index: optionalQuery(queryInteger),
  fromHistory: queryWithDefault(queryFlag, false),
  mode: optionalQuery(queryMember({ general: "general", realTime: "real-time" })),
  imageUrls: queryTexts,
  uri: optionalQuery(queryAddress),
};
const read = (query: string) => readQuery<object>(codecs, new URLSearchParams(query));

it("writes parameters into an address and reads them back", () => {
  const parameters = {
    taskId: "a b&c",
    index: 3,
    fromHistory: true,
    mode: "real-time" as const,
    imageUrls: ["x", "y"],
    uri: "https://example.org/",
  };
  const location = writeLocation("/preview", codecs, parameters);
  // Only the start is matched, as the encoded `uri` follows. The `&` within the text becomes
  // `%26`, so it can't end its own parameter.
  expect(location).toMatch(
    /^\/preview\?task-id=a\+b%26c&index=3&from-history=true&mode=real-time&image-urls=x&image-urls=y/,
  );
  expect(read(location.slice("/preview".length))).toEqual(parameters);
});

it("leaves out what is missing or standard, and reads it as such", () => {
  const location = writeLocation("/preview", codecs, { taskId: "t", fromHistory: false, imageUrls: [] });
  expect(location).toBe("/preview?task-id=t");
  // `unknown` has no codec and is passed over. The optional ones come back as undefined, which
  // `toEqual` takes for absent.
  expect(read("task-id=t&unknown=1")).toEqual({ taskId: "t", fromHistory: false, imageUrls: [] });
});

// The empty query fails for want of `task-id`; the others carry it, so that their second parameter
// is what fails.
it.each(["", "task-id=t&index=1.5", "task-id=t&from-history=yes", "task-id=t&mode=fast", "task-id=t&uri=no"])(
  "refuses the query %j",
  (query) => expect(() => read(query)).toThrow(),
);
