/*
 * Checks the record codecs by passing JSON through one small description, `Item`, and comparing
 * what is read, written and described.
 */
import { describe, expect, test } from "vitest";
import {
  closedEnum,
  integer,
  keyed,
  knownMember,
  list,
  openEnum,
  optional,
  type RecordOf,
  record,
  text,
} from "./record";

const Kind = { guide: "guide", reply: "reply" } as const;
/**
 * Without `keyed` the field `tags` would be looked up under `tags` instead of `tag_list`.
 */
const Item = record("Item", {
  itemId: text,
  count: optional(integer),
  kind: optional(openEnum(Kind)),
  tags: keyed("tag_list", optional(list(text))),
});
type Item = RecordOf<typeof Item>;

describe("record", () => {
  test("reads and writes the service's keys and leaves out what is empty", () => {
    // The fraction of 2.9 is cut off, `other` is dropped because no field describes it, and the
    // null `kind` leaves no key in the object at all.
    const item: Item = Item.read({ item_id: "a", count: 2.9, tag_list: ["x"], other: 1, kind: null });
    expect(item).toEqual({ itemId: "a", count: 2, tags: ["x"] });
    expect(Item.write(item)).toEqual({ item_id: "a", count: 2, tag_list: ["x"] });
    expect(Item.describe(item)).toBe('Item(itemId: a, count: 2, kind: null, tags: ["x"])');
    const withNulls = record("Item", { itemId: text, count: optional(integer) }, { emptyFields: "null" });
    expect(withNulls.write({ itemId: "a" })).toEqual({ item_id: "a", count: null });
  });

  test("keeps an enumeration text that it doesn't know", () => {
    const item = Item.read({ item_id: "a", kind: "from_the_future" });
    expect(Item.write(item)).toEqual({ item_id: "a", kind: "from_the_future" });
    // An open enumeration reads like any text, so it takes `knownMember` to tell that this value
    // is not in `Kind`.
    expect(knownMember(Kind, item.kind!)).toBeUndefined();
    expect(closedEnum(Kind, Kind.guide).read("from_the_future")).toBe("guide");
    expect(() => closedEnum(Kind).read("from_the_future")).toThrow("expected one of guide, reply");
  });

  test("names the field whose value has the wrong type", () => {
    // The record puts its own name and the field before the codec's message.
    expect(() => Item.read({ item_id: 7 })).toThrow("Item.itemId: expected a text, found number");
  });
});
