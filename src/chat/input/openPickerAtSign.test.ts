/*
 * Runs the at sign listener on a real input view model, with a mocked picker behind the service.
 * The table sets one text and then another, and counts how often the step between them opens the
 * picker. The last test follows the answer back into the draft. Since the picker answers
 * asynchronously, that test has to wait for the draft to change.
 */
import { expect, test, vi } from "vitest";
import { builtInPersonaBot } from "../../data/records/builtInPersonaBot";
import type { ChatBot } from "../../data/records/ChatBot";
import { replaceService } from "../../foundation/services";
import type { ChatInputHost } from "./ChatInputHost";
import { openPickerAtSign } from "./openPickerAtSign";
import { VeskConversationInputViewModel } from "./VeskConversationInputViewModel";

const showBotPicker = vi.fn(async (_botUid: string): Promise<ChatBot | undefined> => undefined);
replaceService("showBotPicker", () => showBotPicker);

/**
 * The listener only takes a text as typed while the user is writing, hence setWriting(true).
 * Clearing the mock drops the calls of earlier tests.
 */
function newInput(botUid = "tessor"): VeskConversationInputViewModel {
  const input = new VeskConversationInputViewModel();
  input.setWriting(true);
  openPickerAtSign({ input, lifetime: input.lifetime } as ChatInputHost, () => botUid);
  showBotPicker.mockClear();
  return input;
}

test.each<[before: string, typed: string, opens: boolean]>([
  ["", "@", true],
  ["ask ", "ask @", true],
  ["mail", "mail@", false],
  ["ask @x", "ask @", false],
  ["ask @", "ask them @", false],
  ["", "a pasted text with an @", true],
])("%j becomes %j", (before, typed, opens) => {
  const input = newInput();
  input.setText(before);
  // A first text such as "ask @" opens the picker by itself, which must not count for the step
  // under test.
  showBotPicker.mockClear();
  input.setText(typed);
  expect(showBotPicker).toHaveBeenCalledTimes(opens ? 1 : 0);
});

test("a text that comes back to the input opens nothing", () => {
  const input = newInput();
  // The text grows from nothing to "ask @", which would count as typed if the user were still in
  // the field.
  input.setWriting(false);
  input.giveBack({ text: "ask @" });
  expect(showBotPicker).not.toHaveBeenCalled();
});

test("the chosen bot takes the sign's place; without a choice the sign stays and nobody is addressed", async () => {
  const input = newInput();
  showBotPicker.mockResolvedValueOnce({ ...builtInPersonaBot(), uid: "b", name: "B" });
  input.setText("ask @");
  await vi.waitFor(() => expect([input.text, input.mentionedBot?.uid]).toEqual(["ask ", "b"]));
  // The listener has seen its own replacement "ask ", so the sign is new again. The single
  // prepared answer is used up, and the mock resolves to undefined.
  input.setText("ask @");
  await vi.waitFor(() => expect([input.text, input.mentionedBot]).toEqual(["ask @", undefined]));
});
