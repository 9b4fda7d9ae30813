/*
 * Tests ConversationSearch with a service whose requests stay open until the test answers or fails
 * them. That lets a test choose the order in which replies arrive. `asked` holds the requests in
 * the order in which they were made.
 */
import { beforeEach, expect, test } from "vitest";
import { registerFakeServices } from "../foundation/fakeServices";
import { replaceService } from "../foundation/services";
import { ConversationSearch } from "./ConversationSearch";

interface Asked {
  readonly keyword: string;
  readonly offset: number;
  answer(count: number): void;
  fail(): void;
}

interface Request {
  convert(reply: object): unknown;
  readonly parameters: { readonly keyword: string; readonly offset: number };
}

/** What waits for the service. Each found conversation is named after the words and its place. */
let asked: Asked[] = [];

beforeEach(() => {
  asked = [];
  registerFakeServices();
  const executeRequest = (_method: string, _path: string, { convert, parameters: { keyword, offset } }: Request) =>
    new Promise((resolve) => {
      asked.push({
        keyword,
        offset,
        answer(count) {
          // The words "b" from offset 1 with a count of 2 give b1 and b2.
          const items = Array.from({ length: count }, (_, index) => ({
            conversation_id: `${keyword}${offset + index}`,
          }));
          resolve({ code: 0, msg: "", data: convert({ data: { items_list: items } }) });
        },
        fail: () => resolve({ code: -1, msg: "", error: new Error("offline") }),
      });
    });
  replaceService("apiClient", () => ({ executeRequest }) as never);
});

const idsIn = ({ rows }: ConversationSearch) => rows?.map(({ id }) => id);

test("two searches never mix, and further pages belong to the words that were submitted", async () => {
  const search = new ConversationSearch();
  const first = search.search("a");
  const second = search.search("b");
  // The later search is answered first. The reply for "a" then comes last and must not replace
  // what "b" has found.
  asked[1]!.answer(2);
  await second;
  asked[0]!.answer(3);
  await first;
  expect(idsIn(search)).toEqual(["b0", "b1"]);

  search.showChange("b0", undefined); // deleted, at the service too
  const more = search.loadMore();
  // Two were found and one has gone, so the next page starts at 1; from 2 on, one conversation
  // would be skipped.
  expect(asked[2]).toMatchObject({ keyword: "b", offset: 1 });
  // This brings b1 and b2. As b1 is listed already, it must not appear twice.
  asked[2]!.answer(2);
  await more;
  expect(idsIn(search)).toEqual(["b1", "b2"]);
});

test("what can't be reached isn't told as nothing found, and can be tried again", async () => {
  const search = new ConversationSearch();
  const first = search.search("a");
  asked[0]!.fail();
  await first;
  expect(search.state).toBe("failed");
  const again = search.refresh();
  asked[1]!.answer(1);
  await again;
  const more = search.loadMore();
  asked[2]!.fail();
  await more;
  // A failed further page shows in the footer alone; the state and the rows found before remain.
  expect([search.state, search.paging.footer, idsIn(search)]).toEqual(["loaded", "failed", ["a0"]]);
});
