import { createUserBots, type UserBots } from "../../../src/bots/UserBots";
import { UserBotsStore } from "../../../src/bots/UserBotsStore";
import { builtInPersonaBot } from "../../../src/data/records/builtInPersonaBot";
import type { ChatBot } from "../../../src/data/records/ChatBot";
import "../../../src/data/register";
import { FakeAccountSession } from "../../../src/foundation/fakeServices";
import { replaceService, services } from "../../../src/foundation/services";

replaceService("accountSession", () => new FakeAccountSession());

/** A device that knows so many bots. */
class KnownBots {
  readonly #store: UserBotsStore;
  #bots: UserBots;

  constructor(count: number) {
    this.#store = new UserBotsStore(services.databaseAccess.database({ path: `/${count}/core.db`, schema: "core" }));
    const known = Array.from({ length: count }, (_, index) => describedBot(`bot${index}`));
    this.#bots = createUserBots(known, { recent: ["bot1", "bot2", "bot3"], featured: [] });
  }

  fill(): Promise<void> {
    return this.#store.keepUserBots(this.#bots);
  }

  /** Takes in what the service has told of one bot, and returns after how many milliseconds it is stored. */
  async refreshOne(): Promise<number> {
    await new Promise((resolve) => setTimeout(resolve, 30)); // the disk is done with the last one
    const refreshed = { ...describedBot("bot7"), updatedAt: Date.now() };
    const began = performance.now();
    this.#bots = createUserBots([...this.#bots.botsByUid.values(), refreshed], {
      recent: ["bot1", "bot2", "bot3"],
      featured: [],
    });
    await this.#store.keepUserBots(this.#bots);
    return performance.now() - began;
  }
}

function describedBot(uid: string): ChatBot {
  const words = `${uid} answers questions about everything that grows in a garden, on a balcony or in a pot. `;
  return { ...builtInPersonaBot(), uid, name: uid, description: words.repeat(2), prompt: words.repeat(10) };
}

const few = new KnownBots(20);
const many = new KnownBots(1000);

const measurements = {
  fill: () => Promise.all([few.fill(), many.fill()]),
  /** By turns, so that a busy machine slows both. */
  refreshOne: async () => ({ few: await few.refreshOne(), many: await many.refreshOne() }),
};

declare global {
  interface Window {
    botMeasurements: typeof measurements;
  }
}
window.botMeasurements = measurements;
