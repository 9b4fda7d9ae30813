/*
 * Builds two histories in one page, each with its own database and repository, and offers the test
 * a way to store answers in either. Filling comes first: it also leaves behind the watches that
 * storing an answer has to serve, and those are part of what is measured.
 */
import "../../../src/data/register";
import { ConversationRepository } from "../../../src/data/stores/ConversationRepository";
import { FakeAccountSession } from "../../../src/foundation/fakeServices";
import { replaceService, services } from "../../../src/foundation/services";
import { ConversationListViewModel } from "../../../src/history/ConversationListViewModel";

// This has to stand before the two histories are made below, as their constructor already asks the
// services for a database.
replaceService("accountSession", () => new FakeAccountSession());

const hour = 3_600_000;
const answers = 30;

/** A device with so many conversations. The drawer was open once, and now a chat is. */
class KnownConversations {
  readonly #repository: ConversationRepository;
  readonly #items: readonly { conversationId: string; updatedAt: number }[];

  constructor(count: number) {
    // The count is part of the path, so 20 and 5,000 conversations lie in separate files.
    const database = services.databaseAccess.database({ path: `/${count}/core.db`, schema: "core" });
    this.#repository = new ConversationRepository(database as never);
    this.#items = Array.from({ length: count }, (_, index) => ({
      conversationId: `conv:${index}`,
      chatBotUid: "tessor",
      title: `Conversation ${index}`,
      lastMessage: "Some words of an answer that goes on for a line or two.",
      updatedAt: Date.now() - index * hour,
    }));
  }

  async fill(): Promise<void> {
    await this.#repository.insertOrUpdateConversationList({ items: this.#items, askedAt: Date.now() });
    // The list is given no repository, so this one must be in place as the service before the list
    // is made.
    replaceService("conversationRepository", () => this.#repository);
    const list = new ConversationListViewModel();
    const closeDrawer = list.follow();
    // Waits until the list has told of its conversations once; later calls of resolve change
    // nothing. Only then is the drawer closed.
    await new Promise<void>((resolve) => {
      list.all.subscribe(resolve);
    });
    closeDrawer();
    this.#repository.watchLastConversation(() => {});
    // These watches are not ended, and this one follows the very conversation that storeAnswers
    // changes.
    this.#repository.watchConversationEntity("conv:3", () => {});
  }

  async storeAnswers(): Promise<void> {
    for (let answer = 0; answer < answers; answer++) {
      const changes = { digest: `Answer ${answer}`, updatedAtMs: Date.now() };
      // A write that fails would cost little and make the result look good, so it ends the
      // measurement.
      if (!(await this.#repository.updateConversationModel("conv:3", changes)))
        throw new Error("The store has failed.");
    }
    await this.#repository.getConversationEntityById("conv:3"); // what watches has been answered before this
  }
}

const devices = { few: new KnownConversations(20), many: new KnownConversations(5000) };

const measurements = {
  async fill() {
    await devices.few.fill();
    await devices.many.fill();
  },
  storeAnswers: (device: keyof typeof devices) => devices[device].storeAnswers(),
};

declare global {
  interface Window {
    historyMeasurements: typeof measurements;
  }
}
window.historyMeasurements = measurements;
