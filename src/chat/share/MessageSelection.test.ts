/*
 * Checks how MessageSelection pairs questions with answers, keeps out unfinished and late
 * messages, and holds edited words apart from the conversation. Each test builds its messages from
 * a string of letters, one letter a message. A message's id is its index in that string, so joined
 * ids such as "023" read as a list of positions.
 */
import { expect, test, vi } from "vitest";
import type { MessageEntity } from "../../data/tables/coreTables";
import { registerFakeServices } from "../../foundation/fakeServices";
import { Notifier } from "../../foundation/Notifier";
import { replaceService } from "../../foundation/services";
import { MessageItemViewModel } from "../MessageItemViewModel";
import { newMessage } from "../newMessage";
import { type ListedMessages, MessageSelection } from "./MessageSelection";

/**
 * Vitest moves `vi.mock` above the imports, so what its factory uses has to be hoisted too. The
 * text is read at each call, which lets a test change the answer between two edits.
 */
const typed = vi.hoisted(() => ({ text: "" }));
vi.mock("./EditMessageDialog", () => ({ showEditMessageDialog: async () => typed.text }));

/** "q" is a question, "a" an answer, "w" one that is being written. */
function select(kinds: string, options = {}) {
  // Toggling and selecting all report usage events, so the fake services have to be there before a
  // test does either.
  registerFakeServices();
  replaceService("eventTracker", () => ({ reportEvent: vi.fn() }) as never);
  const rows = [...kinds].map((kind, index) => {
    const itemType = kind === "q" ? "question" : "reply";
    const content = newMessage({ itemType, data: { type: "text", content: kind } });
    const row = new MessageItemViewModel({ msgUid: `${index}`, content } as MessageEntity);
    // Shadows the row's own `isGenerating`, on this one instance.
    if (kind === "w") Object.defineProperty(row, "isGenerating", { value: true });
    return row;
  });
  const list: ListedMessages = Object.assign(new Notifier(), {
    shownIds: rows.map(({ id }) => id),
    row: (id: string) => rows[Number(id)]!,
  });
  return new MessageSelection(list, options);
}

// Each case has its name, the messages, the id tapped and the ids still chosen. In "qaa", tapping
// 2 looks at 1 as its partner, but both are answers, so 2 goes alone and "01" is left.
test.each([
  ["a question takes its answer along", "qaqa", "0", "23"],
  ["an answer takes its question along", "qaqa", "3", "01"],
  ["a last question stands alone", "qaq", "2", "01"],
  ["a first answer stands alone", "aqa", "0", "12"],
  ["two answers are no pair", "qaa", "2", "01"],
  ["what is being written stays out", "qaqw", "2", "01"],
])("%s", (_, kinds, tapped, left) => {
  const selection = select(kinds);
  selection.toggle(tapped);
  expect(selection.chosenIds.join("")).toBe(left);
});

test("an answer that is being written can't be chosen, and doesn't count as left out", () => {
  // Row 3 is left out from the start, yet `isAllChosen` excuses it. Neither the toggle nor
  // `selectAll` brings it in, which leaves "012".
  const selection = select("qaqw");
  expect(selection.isAllChosen).toBe(true);
  selection.toggle("3");
  selection.deselectAll();
  selection.selectAll();
  expect(selection.chosenIds.join("")).toBe("012");
});

test("what comes in once the list is there is chosen by the user alone", () => {
  const selection = select("qaqa");
  const all = selection.ids;
  const list = Object.assign(new Notifier(), { shownIds: all.slice(0, 1), row: (id: string) => selection.row(id) });
  const later = new MessageSelection(list, { leftOut: ["1"] });
  const show = (count: number) => {
    list.shownIds = all.slice(0, count);
    list.notifyListenersSafely();
  };
  // Rows 1 and 2 arrive before `keepNewOnesOut`, so 2 is chosen and 1 is out only through
  // `leftOut`. Row 3 arrives after it and stays out, hence "02".
  show(3);
  later.keepNewOnesOut();
  show(4);
  expect(later.chosenIds.join("")).toBe("02");
  later.toggle("3");
  // Lists the same rows again. Row 3 has been seen by now, so the user's choice of it holds.
  show(4);
  expect(later.chosenIds.join("")).toBe("023");
});

test("an edited message changes the selection alone, and the same one later", async () => {
  const selection = select("qa", { canEdit: true });
  const former = selection.row("0");
  // The message's own text: such an edit is dropped, and the row stays the very same object.
  typed.text = "q";
  await selection.edit("0");
  expect(selection.row("0")).toBe(former);
  typed.text = "Louder!";
  await selection.edit("0");
  expect([selection.row("0").text, former.text, selection.isChosen("0")]).toEqual(["Louder!", "q", true]);
  // The edited row has an id of its own, while the selection still knows it by "0".
  expect(selection.row("0").id).toMatch(/^item:/);
  const later = select("qa", { canEdit: true });
  later.restore(["1"], selection.ownWords);
  expect([later.row("0").text, later.chosenIds]).toEqual(["Louder!", ["0"]]);
});
