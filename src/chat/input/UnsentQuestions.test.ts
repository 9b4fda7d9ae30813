/*
 * Checks that typed text follows the databases from tab to tab and stays with its own account.
 * Each tab joins an input, a database state that the test sets by hand, and its own
 * UnsentQuestions, while the store behind them is shared. A tab that has the databases writes each
 * change to that store, and the next one to get them reads it back. So the old tab has to step
 * back before the new one becomes owner.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { DatabaseState } from "../../data/DatabaseAccess";
import { type FakeAccountSession, memoryStorage, registerFakeServices } from "../../foundation/fakeServices";
import { Notifier } from "../../foundation/Notifier";
import { replaceService } from "../../foundation/services";
import { ValueStream } from "../../platform/ValueStream";
import type { ChatInputHost } from "./ChatInputHost";
import { conversationToCome, UnsentQuestions } from "./UnsentQuestions";
import { VeskConversationInputViewModel } from "./VeskConversationInputViewModel";

vi.stubGlobal("sessionStorage", memoryStorage());

let account: FakeAccountSession;

beforeEach(() => {
  account = registerFakeServices();
  const none = new ValueStream([]);
  replaceService("conversationRepository", () => ({ deleted: none, deletedElsewhere: none }) as never);
});

/** The app's home page in a tab of its own, which tells whether it has the databases. */
class Tab extends Notifier {
  readonly state: ValueStream<DatabaseState>;
  readonly input = new VeskConversationInputViewModel();

  constructor(state: DatabaseState) {
    super();
    this.state = new ValueStream(state);
    // UnsentQuestions picks up the database access while it is constructed, so this tab's own must
    // be registered before that.
    replaceService("databaseAccess", () => this as never);
    const unsent = new UnsentQuestions();
    const take = () => {
      for (const input of unsent.take(conversationToCome)) this.input.giveBack(input);
    };
    // For a tab that starts as owner, the takeover happens inside the constructor, before there is
    // a subscriber. Its notification reaches nobody, so the kept questions are fetched once
    // directly.
    take();
    unsent.subscribe(take);
    unsent.guard(this as unknown as ChatInputHost, () => conversationToCome);
  }

  get isOwner(): boolean {
    return this.state.value === "owner";
  }
}

test("what is typed goes along with the databases, and is never in two tabs", () => {
  const first = new Tab("owner");
  first.input.setText("Hello");
  const second = new Tab("elsewhere");
  second.input.setText("there");
  expect(second.input.text).toBe("there");

  // Stepping back ends the keeping before it empties the input, so "Hello" stays stored. The
  // second tab then puts it before its own "there", which gives "Hello\nthere".
  first.state.set("steppedBack");
  second.state.set("owner");
  expect([first.input.text, second.input.text]).toEqual(["", "Hello\nthere"]);
  second.input.take(); // it is sent
  second.state.set("steppedBack");
  first.state.set("owner");
  expect(first.input.text).toBe("");
});

test("what is typed waits for its user, and for nobody else", () => {
  new Tab("owner").input.setText("Hello");
  account.activeUserUid = "u2";
  const other = new Tab("owner");
  expect(other.input.text).toBe("");
  other.input.setText("Mine");
  // Both accounts use the same storage key, yet "Mine" has not replaced "Hello", because the store
  // itself is separate for each account.
  account.activeUserUid = "u1";
  expect(new Tab("owner").input.text).toBe("Hello");
});
