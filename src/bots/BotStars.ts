import type { ChatBot } from "../data/records/ChatBot";

/** A star that the user has set or taken away in this run of the app. */
interface Star {
  wanted: boolean;
  /** What the service has. It comes back if the service refuses. */
  accepted: ChatBot["userAction"];
  /** An answer to what was asked before this time doesn't know of the star. */
  settledAt: number;
}

interface StarredBots {
  find(uid: string): ChatBot | undefined;
  show(bot: ChatBot): void;
  /** Tells the service. Returns whether it has taken it. */
  send(uid: string, mark: boolean): Promise<boolean>;
}

/** The user's taps on stars: of several the last one counts, and more than any answer that doesn't know of it. */
export class BotStars {
  readonly #bots: StarredBots;
  readonly #stars = new Map<string, Star>();

  constructor(bots: StarredBots) {
    this.#bots = bots;
  }

  /**
   * Shows the star at once, and takes it back if the service refuses. Returns true when that is settled, and false when
   * an earlier tap's call goes on with this one.
   */
  async mark(bot: ChatBot, mark: boolean): Promise<boolean> {
    const { uid } = bot;
    const known = this.#bots.find(uid) ?? bot;
    this.#bots.show(withStar(known, mark));
    const sending = this.#stars.get(uid);
    if (sending?.settledAt === Number.POSITIVE_INFINITY) {
      sending.wanted = mark;
      return false;
    }
    const star: Star = { wanted: mark, accepted: known.userAction, settledAt: Number.POSITIVE_INFINITY };
    this.#stars.set(uid, star);
    while (star.wanted !== (star.accepted?.actionPinned ?? false)) {
      const latest = this.#bots.find(uid)!;
      const { wanted } = star;
      if (await this.#bots.send(uid, wanted)) star.accepted = latest.userAction;
      else if (star.wanted === wanted) {
        star.wanted = !wanted;
        this.#bots.show({ ...this.#bots.find(uid)!, userAction: star.accepted });
      }
    }
    star.settledAt = performance.now();
    return true;
  }

  /** The bots as the service has told them. Of a star only an answer counts that was asked for after the last tap on it. */
  corrected(bots: readonly ChatBot[], askedAt: number): readonly ChatBot[] {
    const isOutdated = ({ uid }: ChatBot) => (this.#stars.get(uid)?.settledAt ?? -1) >= askedAt;
    return bots.map((bot) => (isOutdated(bot) ? { ...bot, userAction: this.#bots.find(bot.uid)?.userAction } : bot));
  }
}

export function withStar(bot: ChatBot, mark: boolean): ChatBot {
  const none = { actionAdded: false, actionLike: false, actionUsed: false };
  return { ...bot, userAction: { ...none, ...bot.userAction, actionPinned: mark, actionPinnedTime: Date.now() } };
}
